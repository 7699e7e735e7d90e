#include "Lives.h"

#include "engine/core/Random.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>
#include <cstdio>
#include <ctime>
#include <new>

struct Diary::Pages
{
    struct Page
    {
        char counts[1 << 16], breaches[1 << 16];
        bool brokeRules, isOver;
    };
    Page page[2];
    int last;
};

Diary::Diary()
{
    void* shared = mmap(nullptr, sizeof(Pages), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED)
        throw std::bad_alloc();
    pages = static_cast<Pages*>(shared);
}

Diary::~Diary() { munmap(pages, sizeof(Pages)); }

void Diary::Write(const Entry& entry)
{
    Pages::Page& page = pages->page[1 - pages->last];
    std::snprintf(page.counts, sizeof page.counts, "%s", entry.counts.c_str());
    std::snprintf(page.breaches, sizeof page.breaches, "%s", entry.breaches.c_str());
    page.brokeRules = entry.brokeRules;
    page.isOver = entry.isOver;
    pages->last = 1 - pages->last;
}

Diary::Entry Diary::Read() const
{
    const Pages::Page& page = pages->page[pages->last];
    return {page.counts, page.breaches, page.brokeRules, page.isOver};
}

// In milliseconds: on a busy machine it gets as far.
static long TimeUsedBy(pid_t game)
{
    clockid_t clock{};
    timespec used{};
    return clock_getcpuclockid(game, &clock) == 0 && clock_gettime(clock, &used) == 0
               ? used.tv_sec * 1000 + used.tv_nsec / 1000000
               : 0;
}

// False: it came to its end before. What is shown then is no part of the journey.
static bool IsKilled(pid_t game, int milliseconds, const Diary& diary)
{
    constexpr int kLook = 2000; // microseconds
    while (TimeUsedBy(game) < milliseconds || diary.Read().isOver)
    {
        if (waitpid(game, nullptr, WNOHANG) != 0)
            return false;
        usleep(kLook);
    }
    kill(game, SIGKILL);
    return waitpid(game, nullptr, 0) == game;
}

void PlayInManyLives(int seed, const std::function<void(Diary&)>& play)
{
    constexpr int kShortest = 300, kLongest = 3000; // milliseconds
    Random random(static_cast<std::uint64_t>(seed));
    Diary diary;
    std::fflush(nullptr); // else each of them would print it, too
    int lives = 0;
    do
    {
        const pid_t game = fork();
        if (game == 0)
        {
            play(diary);
            std::fflush(nullptr);
            _exit(0);
        }
        if (game < 0 || !IsKilled(game, random.Int(kShortest, kLongest), diary))
            break;
        const Diary::Entry left = diary.Read();
        std::printf("%s", left.breaches.c_str());
        std::fflush(stdout);
        diary.Write({left.counts, "", left.brokeRules});
    } while (++lives);
    std::fprintf(stderr, "%d: killed %d times\n", seed, lives);
}
