#pragma once

#include <string>
#include <string_view>

// Korean particles depend on the end of the word before them. Texts hold both forms, like "(이)가" or "(으)로"; this
// leaves the one that fits. Colour marks and quotes between word and particle don't count.
std::string FixKoreanParticles(std::string_view text);
