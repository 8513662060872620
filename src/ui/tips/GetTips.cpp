#include "ui/tips/GetTips.h"

#include "core/Global.h"
#include "core/json/JsonLists.h"
#include "data/TableWrapper.h"
#include "data/tables/ItemTables.h"
#include "platform/ui/Text.h"
#include "ui/GlobalUI.h"
#include "ui/UISound.h"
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
    if (Ref<UISound> sound = node().Get<UISound>()) sound->PlaySound();
    m_ItemName->text = Global::GetString(row->Name);
    m_ItemCell->SetItemUI(row, count, true);
}

void GetTips::AnimationCompleted() {
    HOTFIX(AnimationCompleted);
    GlobalUI::Active->DestroyGetTips(node());
}

void ShowReceivedItems(const JsonData& msg, std::string_view items, std::string_view amounts) {
    const auto ids = ReadList<int>(msg[items]);
    const auto counts = ReadList<int>(msg[amounts]);
    for (std::size_t i = 0; i < std::min(ids.size(), counts.size()); ++i) GetTips::ShowGetTips(ids[i], counts[i]);
}
