#include "features/guild/boss/BossPortrait.h"

#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/StageTables.h"
#include "ui/cells/UI_ClimbEnemyHead.h"

void ShowBoss(UIBaseElement& on, int enemyGroup, const BossPortrait& portrait) {
    auto enemy = FirstEnemy(enemyGroup);
    if (!enemy) return;
    on.SetHeroHeadIcon(portrait.head, enemy->HeroId);
    on.SetHeroHeadFrameByStarLvl(portrait.frame, enemy->Star);
    if (auto hero = TableWrapper<HeroData>::Instance->GetData(enemy->HeroId)) on.SetGroupIcon(portrait.camp, hero->Group);
    on.ShowStarRow(enemy->Star, portrait.stars);
}
