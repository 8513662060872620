#include "ui/cells/UI_HeroTeamHeadItem.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "platform/ui/Image.h"
#include "ui/UIEventTrigger.h"

void UI_HeroTeamHeadItem::Awake() {
    HOTFIX(Awake);
    UIEventTrigger::Get(node())->onClick = {this, &UI_HeroTeamHeadItem::Click};
}
void UI_HeroTeamHeadItem::Init(int headId) {
    HOTFIX(Init, headId);
    m_CurretnHeadid = headId;
    SetHeroHeadIcon(m_HeroHead, headId);
    if (auto hero = TableWrapper<HeroData>::Instance->GetData(headId)) {
        SetHeroHeadFrameByStarLvl(m_HeadFrame, hero->Star);
        SetGroupIcon(m_CampType, hero->Group);
    }
    const std::vector<int>& fresh = GameManager::PlayerData()->mNewHeroTempData;
    m_RedPoint->SetActive(std::ranges::find(fresh, headId) != fresh.end());
}
void UI_HeroTeamHeadItem::Click() {
    HOTFIX(Click);
    OnSelectedHeroObj.Call(m_CurretnHeadid, node());
}
