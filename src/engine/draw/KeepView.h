#pragma once

#include <memory>
#include <vector>

class Camera;
class RenderTexture;

// Keeps what cameras see at this moment, the first one's behind that of the others.
void KeepView(const std::vector<Camera*>& cameras, const std::shared_ptr<RenderTexture>& into);
