#pragma once

#include <string>

class Fields;

// Orders that wait for the first site of the next area: there the encounter plays, and one site of the area changes.
// A site serves if it has all the needed labels and none of the prohibited ones; "," separates labels.
struct StartAreaAndLabelCheck_ChangeSiteData
{
    std::string encounter, needLabels, prohibitedLabels, siteID;

    void ListFields(Fields& fields);
};

// Likewise, but some of its sites gain labels.
struct StartAreaAndLabelCheck_AddLabel
{
    std::string encounter, needLabels, prohibitedLabels, addLabels;
    int count_min = 0, count_max = 0; // how many sites

    void ListFields(Fields& fields);
};
