#pragma once

// What comes out of the pools "Effect", "Pool" and "UIPool": the particle effects of content/particles/ under their own
// names, circles on the ground, and floating texts.
void RegisterEffectTemplates();
