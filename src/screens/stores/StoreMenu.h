#pragma once

#include "engine/core/Component.h"

#include <memory>

class Label;
class Sprite;
struct PlayData_Store;
template <class T>
class TypeBuilder;

// What all stores have in common: their picture, a greeting, and the way out. A store is an encounter of its site, or
// only a screen beside the camp. One is open at a time.
class StoreMenu : public Component
{
public:
    static inline StoreMenu* shown = nullptr; // or null

    static StoreMenu* For(const PlayData_Store& store); // what shows it; null: the scene has none

    virtual void Show(std::shared_ptr<PlayData_Store> store) = 0;
    virtual void Refresh() = 0;
    void Hide();  // the player leaves; some stores ask first
    void Close(); // at once, and the journey isn't told
    void SetAlpha(float alpha);
    bool LeadsOn() const; // an encounter follows it

    std::shared_ptr<PlayData_Store> storeData; // the last one
    Sprite* spriteBG = nullptr;
    Label *labelText = nullptr, *label_Back = nullptr; // what its keeper says

    void OnDisable() override;
    bool OnBackKey() override;
    static void Describe(TypeBuilder<StoreMenu>& type);

protected:
    void Open(std::shared_ptr<PlayData_Store> store);
    static void ShowBand(); // whoever was hired comes, whoever was sold walks off

private:
    void Leave();
};
