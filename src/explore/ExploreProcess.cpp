#include "explore/ExploreProcess.h"

void ExploreProcess::Start2(const std::vector<std::string>&) {}
bool ExploreProcess::LoadAndStart(const std::string&) { return false; }
void ExploreProcess::GoMainMenu() {}
void ExploreProcess::Restart() {}

void ExploreProcess::OnCreate() { sInstance = this; }
void ExploreProcess::OnDestroy()
{
    if (sInstance == this)
        sInstance = nullptr;
}
void ExploreProcess::Describe(TypeBuilder<ExploreProcess>&) {}
