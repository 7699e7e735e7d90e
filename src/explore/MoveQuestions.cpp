#include "explore/MoveQuestions.h"

void MoveQuestions::OnClickNext() {}
void MoveQuestions::OnClickTarget(PlayData_SiteInArea*) {}
bool MoveQuestions::IsAbleRest() { return false; }
