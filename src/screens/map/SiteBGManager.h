#pragma once

#include "engine/core/Component.h"

#include <string>
#include <string_view>
#include <vector>

class Widget;
template <class T>
class TypeBuilder;

// Pictures of sites, known by the names of their objects. The chosen one fades in and out; rates are alpha a second.
class SiteBGManager : public Component
{
public:
    void SelectBG(std::string_view siteBGID) { selectBGID = siteBGID; }
    void Show(float fiTime); // 0: at once
    void Hide(float foTime);
    void AllHide();

    bool noFadeMode = false;
    std::vector<Widget*> bgList;

    void Update() override;
    static void Describe(TypeBuilder<SiteBGManager>& type);

private:
    struct Fade
    {
        std::string id;
        float rate = 0;
    };
    void Step(Fade& fade, float goal);

    std::string selectBGID;
    Fade in, out;
};
