#pragma once

#include "framework/BaseWindow.h"

#include <memory>
#include <string>
#include <vector>

class Button;
class Label;
class RankingData;
class Sprite;
class UnitDetailInfo;
struct OriginalGameData_GameMode;
struct OriginalGameData_Unit;

// One scored journey in detail: who came home, what was counted, what was achieved.
class WindowScore : public BaseWindow<WindowScore>
{
public:
    void Show(const RankingData& data);
    void Show_Current(); // of the run that goes on
    void Hide();
    void OnClickMode(Object& button);
    void OnClickUnit(const Sprite& portrait);
    bool OnBackKey() override;
    static void Describe(TypeBuilder<WindowScore>& type);

    std::vector<Sprite*> unitIconList, unitLvImgList;
    std::vector<Label*> unitNameList;
    std::vector<Sprite*> spriteOnList, spriteOffList; // beside the lines of the check list
    std::vector<Button*> modeIconList;
    Sprite *spriteModeIconBG = nullptr, *sprite_BG = nullptr;
    Object *modeParent = nullptr, *standardObject = nullptr;
    UnitDetailInfo* unitDetailInfo = nullptr;
    Label *label_text0 = nullptr, *label_text1 = nullptr, *label_text1b = nullptr, *label_text1_a = nullptr,
          *label_text1_b = nullptr, *label_text2 = nullptr;
    Object *line = nullptr, *close = nullptr;

private:
    using Mode = std::shared_ptr<const OriginalGameData_GameMode>;
    using Unit = std::shared_ptr<const OriginalGameData_Unit>;

    void ShowOld(const RankingData& data);
    void ShowParty(const std::vector<std::pair<Unit, bool>>& party); // with who was improved
    void ShowScoreLines(const std::string& main);
    void ShowMarks(const std::vector<bool>& marks);
    void ShowModes(const std::vector<Mode>& modes);
    void FollowTexts();

    std::vector<std::string> unitIDList, modeIDList; // as shown
};
