#pragma once

void RegisterBattleHud();
