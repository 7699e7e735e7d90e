/*
 * Turns content/tutorial.json into the tutorial's lists of pages. It goes down one level at a
 * time: the file's object, its parts by name, the pages of a part, the values of a page. A part
 * that is missing or isn't a list becomes an empty one, and a file that can't be read gives no
 * pages at all.
 */
#include "frontend/TutorialPages.h"

#include "engine/core/Files.h"
#include "engine/core/Log.h"
#include "engine/core/Text.h"
#include "engine/scene/LayoutFile.h"

// A name that the enum doesn't have is logged and gives the enum's zero value. An empty one gives
// the same without a word in the log.
template <class T>
static T ReadName(const Json& json, const char* key)
{
    const std::string name = ReadText(json, key);
    const std::optional<T> value = ParseEnum<T>(name);
    if (!value && !name.empty())
        LogError(Format("tutorial.json: \"{0}\" is no {1}", name, key));
    return value.value_or(T{});
}

static TutorialSheet ReadSheet(const Json& json)
{
    TutorialSheet sheet;
    sheet.text = ReadText(json, "text");
    sheet.light = ReadText(json, "light");
    sheet.hand = ReadName<eTutorialHand>(json, "hand");
    // The sheet's own value is handed in as the fallback, which keeps the default in one place:
    // ring stays true for a page that doesn't name it.
    sheet.ring = ReadFlag(json, "ring", sheet.ring);
    sheet.cover = ReadFlag(json, "cover");
    sheet.untilShot = ReadFlag(json, "untilShot");
    sheet.untilCalled = ReadFlag(json, "untilCalled");
    sheet.charge = ReadName<eTutorialCharge>(json, "charge");
    sheet.whenLit = ReadFlag(json, "whenLit");
    sheet.belowHeading = ReadFlag(json, "belowHeading");
    sheet.pausePlaying = ReadFlag(json, "pausePlaying", sheet.pausePlaying);
    sheet.resume_Condition = ReadName<eResume_Condition>(json, "resume_Condition");
    sheet.resume_DelayTime = ReadNumber(json, "resume_DelayTime");
    sheet.resume_Time = ReadNumber(json, "resume_Time", sheet.resume_Time);
    sheet.resume_AnyScreenTouch = ReadFlag(json, "resume_AnyScreenTouch");
    sheet.play_Condition = ReadName<ePlay_Condition>(json, "play_Condition");
    sheet.noViewSkipButton = ReadFlag(json, "noViewSkipButton");
    sheet.unitListMarchManagerViewOff = ReadFlag(json, "unitListMarchManagerViewOff");
    sheet.unitListMarchManagerViewOn = ReadFlag(json, "unitListMarchManagerViewOn");
    return sheet;
}

static TutorialPageList ReadList(const Json& json)
{
    TutorialPageList list;
    if (json.is_array())
        for (const Json& page : json)
            list.push_back(ReadSheet(page));
    return list;
}

TutorialPages TutorialPages::Read()
{
    const auto path = GameFolders().content / "tutorial.json";
    // With exceptions off, text that can't be parsed gives a discarded value. That is no object,
    // so the check below catches it too.
    const Json json = Json::parse(ReadFile(path).value_or(""), nullptr, false);
    TutorialPages pages;
    if (!json.is_object())
    {
        LogError("The tutorial has nothing to say: " + path.string() + " can't be read");
        return pages;
    }
    auto read = [&json](const char* name) {
        const Json* list = Member(json, name);
        return list ? ReadList(*list) : TutorialPageList();
    };
    // An entry that is no list still adds an empty one, so the battles after it keep their index.
    if (const Json* battles = Member(json, "tutorialAList"); battles && battles->is_array())
        for (const Json& list : *battles)
            pages.tutorialAList.push_back(ReadList(list));
    pages.tutorial0 = read("tutorial0");
    pages.tutorialAgain = read("tutorialAgain");
    pages.tutorialB = read("tutorialB");
    pages.tutorialC_1 = read("tutorialC_1");
    pages.tutorialC_2 = read("tutorialC_2");
    pages.tutorialC_3 = read("tutorialC_3");
    pages.tutorialD = read("tutorialD");
    return pages;
}
