#include "persistence/RankingData.h"

#include "engine/core/Engine.h"
#include "engine/services/Records.h"
#include "gamedata/GameDataManager.h"
#include "gamedata/OriginalGameData_Score.h"

#include <algorithm>
#include <charconv>
#include <limits>

std::int64_t ScoreClock()
{
    constexpr std::int64_t kFromYearOneTo1970 = 62135596800;
    return UnixSeconds() + kFromYearOneTo1970;
}

void RankingData::Init()
{
    userID = DeviceId();
    timestamp = ScoreClock();
    buildver = ApplicationVersion();
}

std::string RankingData::ToJson() const { return WriteRecord(*this); }

RankingData RankingData::FromJson(std::string_view json)
{
    RankingData data;
    return ReadRecord(json, data) ? data : RankingData();
}

// ---- for the database --------------------------------------------------------------------------------------------

static std::string Joined(const std::vector<int>& numbers)
{
    std::string text;
    for (int number : numbers)
        text += (text.empty() ? "" : ",") + ToText(number);
    return text;
}

static std::optional<int> WholeNumber(std::string_view text)
{
    int number = 0;
    const auto [end, fault] = std::from_chars(text.data(), text.data() + text.size(), number);
    return fault == std::errc() && end == text.data() + text.size() ? std::optional(number) : std::nullopt;
}

static std::vector<int> Numbers(const Data& data)
{
    constexpr std::size_t kMost = 100; // no run has more
    std::vector<int> numbers;
    for (const std::string& piece : Split(data.Text(), ","))
        if (const auto number = WholeNumber(Trim(piece)); number && numbers.size() < kMost)
            numbers.push_back(*number);
    return numbers;
}

namespace {

struct OldText
{
    const char* key;
    std::string RankingData::*text;
};
constexpr OldText kOldTexts[] = {{"old_hiscore_unitList", &RankingData::old_hiscore_unitList},
                                 {"old_hiscore_desc0", &RankingData::old_hiscore_desc0},
                                 {"old_hiscore_desc1", &RankingData::old_hiscore_desc1},
                                 {"old_hiscore_desc2", &RankingData::old_hiscore_desc2},
                                 {"old_hiscore_desc2_2", &RankingData::old_hiscore_desc2_2},
                                 {"old_hiscore_mode", &RankingData::old_hiscore_mode}};

struct NumberList
{
    const char* key;
    std::vector<int> RankingData::*numbers;
};
constexpr NumberList kLists[] = {{"unit", &RankingData::unitUIDList},
                                 {"unitlv", &RankingData::unitLvList},
                                 {"mode", &RankingData::startModeUIDList}};

} // namespace

Data::Children RankingData::GetOtherData() const
{
    Data::Children data;
    for (const NumberList& list : kLists)
        if (!(this->*list.numbers).empty())
            data[list.key] = Joined(this->*list.numbers);
    for (const auto& [uid, count] : scoreDetailDict)
        data[uid] = count;
    if (IsOld())
        for (const OldText& old : kOldTexts)
            data[old.key] = this->*old.text;
    return data;
}

void RankingData::SetOtherData(const Data::Children& data)
{
    constexpr int kLongestText = 2000;
    const auto valueOf = [&](const char* key) {
        const auto found = data.find(key);
        return found == data.end() ? Data() : found->second;
    };
    for (const NumberList& list : kLists)
        this->*list.numbers = Numbers(valueOf(list.key));
    for (const OldText& old : kOldTexts)
        this->*old.text = Utf16Cut(valueOf(old.key).Text(), 0, kLongestText);
    scoreDetailDict = {};
    for (const auto& [key, value] : data)
    {
        const auto uid = WholeNumber(key);
        const auto count = value.Integer();
        if (uid && count && *count >= std::numeric_limits<int>::min() && *count <= std::numeric_limits<int>::max())
            scoreDetailDict[ToText(*uid)] = static_cast<int>(*count);
    }
}

// ---- by the score table ------------------------------------------------------------------------------------------

bool RankingData::skipTopRank() const
{
    return std::ranges::any_of(GameDataManager::Instance().scoreList,
                               [this](const auto& row) { return row->skipTopRanking && CountOf(row->uid); });
}

bool RankingData::firstGroup() const
{
    return std::ranges::any_of(GameDataManager::Instance().scoreList,
                               [this](const auto& row) { return row->firstGroup && CountOf(row->uid); });
}

std::string RankingData::GetAddText() const
{
    std::string text;
    for (const auto& row : GameDataManager::Instance().scoreList)
        if (const int* count = CountOf(row->uid); count && *count >= 1)
            text += row->addRankingFrontText;
    return text;
}
