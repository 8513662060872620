#include "features/hero/HeroGains.h"

#include "core/json/JsonLists.h"
#include "features/hero/summon/SummonReceiveWindow.h"
#include "features/hero/tree/ProphetTreeWindow.h"
#include "ui/UIManager.h"
#include "ui/boxes/MsgBox.h"
#include "ui/refresh/RefreshBag.h"
#include "ui/refresh/RefreshMain.h"
#include "ui/tips/GetTips.h"
#include "ui/tips/TopTips.h"

HANDLER(ComposeRole)
HANDLER(DecomposeHero)
HANDLER(HeroSummon)
STATIC_FIELDS(ComposeRole, m_itemlist)
STATIC_FIELDS(DecomposeHero, m_itemlist)
STATIC_FIELDS(HeroSummon, m_itemlist)

static ComposeRole::ItemInfo ReadItem(const JsonData& item) { return {item["tabId"], item["num"]}; }

static std::vector<ComposeRole::ItemInfo> ReadItems(const JsonData& msg) {  // missing if nothing was received
    const JsonData* items = msg.TryGetValue("itemInfoList");
    return items && items->IsArray() ? ReadList(*items, ReadItem) : std::vector<ComposeRole::ItemInfo>();
}

void ComposeRole::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    if (ShowError(msg)) return;
    m_itemlist = ReadItems(msg);
    for (const ItemInfo& item : m_itemlist) GetTips::ShowGetTips(item.m_TabId, item.m_Num);
    UIManager::RefreshUIForms(UIFormConst::HeroCompoundPanel);
    RefreshMainWindow(RefreshMain::HeroCompoundRedPoint);
}

void DecomposeHero::Execute(JsonData& msg) {
    HOTFIX(Execute, msg);
    if (ShowError(msg)) return;
    m_itemlist = ReadItems(msg);
    UIManager::RefreshUIForms(UIFormConst::HeroDecomposePanel);
}

void HeroSummon::Execute(JsonData& msg) {  // of the prophet tree
    HOTFIX(Execute, msg);
    if (ShowError(msg)) return;
    decltype(m_itemlist) items;
    for (const JsonData& item : msg["itemInfoList"]) {
        items.m_TabIdList.push_back(item["tabId"]);
        items.m_NumList.push_back(item["num"]);
    }
    m_itemlist = std::move(items);
    if (!UIManager::isUIActive(UIFormConst::ProphetTreePanel))
        return CallReceiveWin::SetUI(m_itemlist.m_TabIdList, m_itemlist.m_NumList, false);
    UIManager::RefreshUIForms(UIFormConst::ProphetTreePanel, {RefreshProphetTree::ShowGetItem});
    UIManager::RefreshUIForms(UIFormConst::ProphetTreePanel);
}

// ---- Heroes made from fragments or energy
ON_MESSAGE(ChipMixRole) {
    if (ShowError(msg)) return;
    const auto heroes = ReadList<int>(msg["heroTabId"]);
    const auto amounts = ReadList<int>(msg["heroNum"]);
    if (heroes.size() == 1) ShowNewHero(heroes[0], amounts.at(0));
    if (heroes.size() > 1) CallReceiveWin::SetUI(heroes, amounts, true);
    const int fragment = msg["itemId"];
    RefreshMainWindow(RefreshMain::BagRedPoint);
    UIManager::RefreshUIForms(UIFormConst::Bag, {RefreshBag::ItemsRemoved, fragment});
    RefreshMainWindow(RefreshMain::ArtifactNumMore);
}

ON_MESSAGE(HeroEnergy2hero) {
    if (!ShowError(msg)) ShowNewHero(msg["itemId"], msg["itemNum"]);
}
