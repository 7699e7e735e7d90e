#include "explore/Chapters.h"

void Chapters::StartRun() {}
void Chapters::StartChapter(std::string_view, std::string_view, bool) {}
void Chapters::MoveChapter(std::string_view, std::string_view, bool) {}
void Chapters::NextChapter(std::string_view) {}
void Chapters::EndChapter(bool) {}
bool Chapters::ProcesMoveSiteReady() { return false; }
std::vector<std::string> Chapters::GetAbleChapterList(int) { return {}; }
