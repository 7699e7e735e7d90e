#pragma once

#include "engine/core/Component.h"
#include "engine/core/Ref.h"

#include <vector>

class HitArea;
class Sprite;
template <class T>
class TypeBuilder;

// Lies over the battle's buttons while a scene runs. Those that were pressed meanwhile are marked as if they rested,
// and pressed when the scene is over: each once, in the order of its last touch. Until then they don't answer.
class KeptTap : public Component
{
public:
    void Forget();
    void Press(); // but for those over which something else lies by now

    void OnStart() override;
    static void Describe(TypeBuilder<KeptTap>& type);

    std::vector<Sprite*> marks; // as many as are kept

private:
    void Keep(HitArea* button);
    void ShowMarks();

    std::vector<Ref<HitArea>> wanted;
};
