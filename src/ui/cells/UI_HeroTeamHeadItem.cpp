#include "ui/cells/UI_HeroTeamHeadItem.h"

#include "data/PlayerData.h"
#include "platform/ui/Image.h"
#include "ui/cells/PlayerRow.h"
#include "ui/input/UIEventTrigger.h"

void UI_HeroTeamHeadItem::Awake() {
    HOTFIX(Awake);
    UIEventTrigger::Get(node())->onClick = {this, &UI_HeroTeamHeadItem::Click};
}

void UI_HeroTeamHeadItem::Init(int headId) {
    HOTFIX(Init, headId);
    m_CurretnHeadid = headId;
    ShowPlayerHead(*this, headId, {m_HeroHead, m_HeadFrame, m_CampType});
    const std::vector<int>& newHeroes = Player().mNewHeroTempData;
    m_RedPoint->SetActive(std::ranges::find(newHeroes, headId) != newHeroes.end());
}

void UI_HeroTeamHeadItem::Click() {
    HOTFIX(Click);
    OnSelectedHeroObj.Call(m_CurretnHeadid, node());
}
