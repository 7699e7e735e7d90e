#pragma once

class PlayData_SiteInArea;

// A site that is kept for longer than a call. It is found in the current area, and null once that area is gone.
class SiteRef
{
public:
    SiteRef() = default;
    SiteRef(const PlayData_SiteInArea* site);
    explicit SiteRef(int uniqueInstanceID) : id(uniqueInstanceID) {}

    PlayData_SiteInArea* get() const;
    operator PlayData_SiteInArea*() const { return get(); }
    PlayData_SiteInArea* operator->() const { return get(); }

    int SavedID() const; // kNone for null

    static constexpr int kNone = -1;

private:
    int id = kNone;
};
