#pragma once

#include <array>
#include <cstddef>
#include <memory>
#include <vector>

// A row of fixed length. Copies cost little: they share their pages until one of them writes there.
template <class T, std::size_t PageSize>
class SharedPages
{
public:
    SharedPages() = default;
    explicit SharedPages(std::size_t count) : pages((count + PageSize - 1) / PageSize)
    {
        for (auto& page : pages)
            page = std::make_shared<Page>();
    }

    const T& operator[](std::size_t place) const { return (*pages[place / PageSize])[place % PageSize]; }

    T& Write(std::size_t place)
    {
        std::shared_ptr<Page>& page = pages[place / PageSize];
        if (page.use_count() > 1)
            page = std::make_shared<Page>(*page);
        return (*page)[place % PageSize];
    }

private:
    using Page = std::array<T, PageSize>;
    std::vector<std::shared_ptr<Page>> pages;
};
