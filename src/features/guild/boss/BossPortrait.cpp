/*
 * Fills a boss's portrait from the first enemy of its group: that enemy gives the hero and the
 * stars, and the hero's row gives the camp. An unknown group leaves the elements as they were.
 */
#include "features/guild/boss/BossPortrait.h"

#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/StageTables.h"
#include "ui/cells/UI_ClimbEnemyHead.h"

void ShowBoss(UIBaseElement& window, int enemyGroup, const BossPortrait& portrait) {
    auto enemy = FirstEnemy(enemyGroup);
    if (!enemy) return;
    window.SetHeroHeadIcon(portrait.head, enemy->HeroId);
    window.SetHeroHeadFrameByStarLvl(portrait.frame, enemy->Star);
    if (auto hero = TableWrapper<HeroData>::Instance->GetData(enemy->HeroId)) window.SetGroupIcon(portrait.camp, hero->Group);
    window.ShowStarRow(enemy->Star, portrait.stars);
}
