/*
 * Shows a hero's picture, frame and camp from the hero table with a level that the caller
 * supplies. An id without a row switches the root off and skips the rest.
 */
#include "ui/cells/UI_Team3v3TeamHead.h"

#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

void UI_Team3v3TeamHead::SetItemUI(int _heroTabId, int _level) {
    HOTFIX(SetItemUI, _heroTabId, _level);
    auto hero = TableWrapper<HeroData>::Instance->GetData(_heroTabId);
    mChildRoot->SetActive(static_cast<bool>(hero));
    if (!hero) return;
    mLevel->text = std::to_string(_level);
    SetHeroHeadFrameByStarLvl(m_FrameBK, hero->Star);
    SetGroupIcon(m_HeroCampIcon, hero->Group);
    SetImageSprite(m_HeroIcon, hero->HeroCard, false);
}
