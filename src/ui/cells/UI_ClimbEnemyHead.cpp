/*
 * Shows the heads of a group of enemies. ShowEnemies resolves the group to enemy rows and passes
 * each row's hero, level and stars to SetHead, which looks up the hero for the pictures.
 * SetHeadDead does the same for a single head and then sets the grey state.
 */
#include "ui/cells/UI_ClimbEnemyHead.h"

#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "data/tables/StageTables.h"
#include "platform/ui/Text.h"

void UI_ClimbEnemyHead::SetHead(int heroTabId, int level, int star) {
    HOTFIX(SetHead, heroTabId, level, star);
    auto hero = TableWrapper<HeroData>::Instance->GetData(heroTabId);
    if (!hero) return;
    mLevel->text = std::to_string(level);
    SetGroupIcon(mCampyIcon, hero->Group);
    SetImageSprite(mHeadIcon, hero->HeroCard, false);
    SetHeroHeadFrameByStarLvl(mFramebk, star);
    SetStars(star);
}

void UI_ClimbEnemyHead::SetStars(int starLevel) {
    HOTFIX(SetStars, starLevel);
    ShowStarRow(starLevel, mStars);
}

void UI_ClimbEnemyHead::SetHeadDead(int heroTabId, int level, int star, int dead) {
    HOTFIX(SetHeadDead, heroTabId, level, star, dead);
    // SetHead ignores an unknown hero, so without this check the pictures of the previous hero
    // would be greyed.
    if (!TableWrapper<HeroData>::Instance->GetData(heroTabId)) return;
    SetHead(heroTabId, level, star);
    // Also called for living enemies, so that a head reused after a dead one loses its grey.
    for (const Ref<Image>& image : {mHeadIcon, mFramebk, mCampyIcon}) SetGrey(image, dead == 1);
    for (const Ref<Image>& image : mStars) SetGrey(image, dead == 1);
}

Ptr<const EnemyData> FirstEnemy(int group) {
    auto row = TableWrapper<EnemyGroupData>::Instance->GetData(group);
    if (!row) return nullptr;
    for (int id : row->EnemyId)
        if (auto enemy = TableWrapper<EnemyData>::Instance->GetData(id)) return enemy;
    return nullptr;
}

void ShowEnemies(std::span<const Ref<UI_ClimbEnemyHead>> heads, int group) {
    auto row = TableWrapper<EnemyGroupData>::Instance->GetData(group);
    for (std::size_t i = 0; i < heads.size(); ++i) {
        // Position i always belongs to head i. If the second of three ids has no row, the second
        // head is hidden and the third enemy stays in the third head.
        auto enemy = row && i < row->EnemyId.size() ? TableWrapper<EnemyData>::Instance->GetData(row->EnemyId[i]) : nullptr;
        heads[i]->SetActive(enemy != nullptr);
        if (enemy) heads[i]->SetHead(enemy->HeroId, enemy->ShowLevel, enemy->Star);
    }
}
