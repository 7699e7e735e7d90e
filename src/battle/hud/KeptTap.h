#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

class HitArea;
class Sprite;
template <class T>
class TypeBuilder;

// Lies over the battle's buttons while a scene runs. The last one that was pressed meanwhile is marked as one that
// rests, and pressed when the scene is over: once, however often the finger came down. Until then it doesn't answer.
class KeptTap : public Component
{
public:
    void Forget();
    void Press(); // unless something else lies over that button by now

    void OnStart() override;
    static void Describe(TypeBuilder<KeptTap>& type);

    Sprite* mark = nullptr;

private:
    void Keep(HitArea* button);

    Ref<HitArea> wanted;
};
