#include "ui/tips/GetTips.h"

#include "core/Global.h"
#include "core/json/JsonData.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Text.h"
#include "ui/GlobalUI.h"
#include "ui/cells/UI_ItemCell.h"

void GetTips::ShowGetTips(int ItemID, int ItemNum) {
    HOTFIX_STATIC(GetTips, ShowGetTips, ItemID, ItemNum);
    if (GlobalUI::Active) GlobalUI::Active->ShowGetTips(ItemID, ItemNum);
}
void GetTips::Awake() {
    HOTFIX(Awake);
    BuildAnimation(0.5, 0.5, 1);
}
void GetTips::StartAnimation(int id, int count) {
    HOTFIX(StartAnimation, id, count);
    auto row = TableWrapper<ItemData>::Instance->GetData(id);
    if (!row) return AnimationCompleted();
    Restart();
    m_ItemName->text = Global::GetString(row->Name);
    m_ItemCell->SetItemUI(row, count, true);
}
void GetTips::AnimationCompleted() {
    HOTFIX(AnimationCompleted);
    GlobalUI::Active->DestroyGetTips(node());
}

void ShowGains(const JsonData& msg) {
    const JsonData &ids = msg["itemIdList"], &amounts = msg["itemNumList"];
    for (int i = 0; i < std::min(ids.Count(), amounts.Count()); ++i) GetTips::ShowGetTips(ids[i], amounts[i]);
}
