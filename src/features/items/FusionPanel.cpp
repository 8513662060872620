/*
 * Lets the player choose how many pieces of an item to fuse and shows the material and gold this
 * takes. SetFusionItemRes loads the recipe and RefreshCounts reads what the player owns; both end
 * in SetTargetNum, which limits the number, updates the display and tells the furnace whether it
 * can fire. The furnace calls back to send the request or to explain a refusal, and FusionFinish
 * hands it the result.
 */
#include "features/items/FusionPanel.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/items/Furnace.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "ui/boxes/CountDialog.h"
#include "ui/cells/UI_BagCellItem.h"
#include "ui/tips/DetailsTips.h"
#include "ui/tips/TopTips.h"

// ---- A cell
static bool CanBeFused(const EquipData& equip) {
    const PlayerData& player = Player();
    // True if at least one piece can be made. With 3 materials and 100 gold per piece, 3 materials
    // and 100 gold are enough.
    return DivideOrZero(player.GetItemCount(equip.NowID), equip.NeedNum2) > 0 && player.m_gold >= equip.Cost2;
}

void UI_FusionItemCell::SetItemUI(Ptr<const ItemData> item, bool lit) {
    HOTFIX(SetItemUI, item, lit);
    UI_ItemCell::SetItemUI(item, 0, false);
    SetLight(lit);
    if (!m_RedPoint) return;
    auto equip = TableWrapper<EquipData>::Instance->GetData(m_itemTabId);
    // An item without an EquipData row has no recipe and gets no red point.
    m_RedPoint->SetEnabled(equip && CanBeFused(*equip));
}

void UI_FusionItemCell::SetLight(bool lit) {
    HOTFIX(SetLight, lit);
    if (mLight) mLight->Show(lit);
}

// ---- The panel
void UI_FusionItemWin::Awake() {
    HOTFIX(Awake);
    mAddBtn->onClick.Subscribe(this, [this] { SetTargetNum(mTargetNum + 1); });
    mReduceBtn->onClick.Subscribe(this, [this] { SetTargetNum(mTargetNum - 1); });
    // Typed numbers take the same path as the buttons, so the field is rewritten with the limited
    // value: 99 becomes 5 if the material allows 5.
    mFusionItemNum->onChange.Subscribe(this, [this](const std::string& text) { SetTargetNum(ReadCount(text)); });
    for (const auto& cell : {mFusionTargetItem, mFusionMaterialItem}) cell->OnSelectedItem = {this, &ShowItemTip};
    mStove->OnFire = {this, &UI_FusionItemWin::ClickFusionBtn};
    mStove->OnRefused = {this, &UI_FusionItemWin::ExplainRefusal};
    Sequence shake(this);
    // Five turns of 0.1 seconds with shrinking angles; the last one is 0, so that the furnace ends
    // upright.
    for (float angle : {-4.0F, 2.3F, -1.2F, 0.5F, 0.0F}) shake.Then(Tween::RotateZ(mStove->node(), angle, 0.1));
    mySequence = shake.Keep().Paused();
}

void UI_FusionItemWin::OpenWin() {
    HOTFIX(OpenWin);
    mStove->OnClose();  // stops a fire whose response was lost
    mySequence.Restart();
}

void UI_FusionItemWin::SetFusionItemRes(int tabId) {
    HOTFIX(SetFusionItemRes, tabId);
    auto item = TableWrapper<ItemData>::Instance->GetData(tabId);
    auto equip = TableWrapper<EquipData>::Instance->GetData(tabId);
    // Without both rows the previous target stays in place, so a nonzero m_target always has an
    // EquipData row. RefreshCounts relies on this.
    if (!item || !equip) return;
    m_target = tabId;
    mFusionTargetItem->SetItemUI(item, false);
    mTargetName->text = Global::TextOf(item->Name);
    auto material = TableWrapper<ItemData>::Instance->GetData(equip->NowID);
    mFusionMaterialItem->SetActive(bool(material));
    if (material) mFusionMaterialItem->SetItemUI(material, false);
    NumAsMat = equip->NeedNum2;
    mNeedGold = equip->Cost2;
    mTargetNum = std::numeric_limits<std::int64_t>::max();  // RefreshCounts reduces it to what the material allows
    RefreshCounts();
}

void UI_FusionItemWin::RefreshCounts() {
    HOTFIX(RefreshCounts);
    if (m_target == 0) return;
    const PlayerData& player = Player();
    auto equip = TableWrapper<EquipData>::Instance->GetData(m_target);
    MatMaxNum = player.GetItemCount(equip->NowID);
    MaxFusionTargetNum = DivideOrZero(MatMaxNum, NumAsMat);
    mGoldNum->text = Global::SetCurrencyShow(player.m_gold);
    // Applies the chosen number again: it drops if the material no longer allows it and otherwise
    // stays as it was.
    SetTargetNum(mTargetNum);
}

void UI_FusionItemWin::SetTargetNum(std::int64_t num) {
    HOTFIX(SetTargetNum, num);
    // Only the material limits the number, not the gold. The number is set first because the calls
    // below compute from it.
    mTargetNum = std::clamp<std::int64_t>(num, 0, MaxFusionTargetNum);
    ShowMaterial();
    ShowGold();
    mStove->SetCompose(mTargetNum > 0 && HasEnoughGold());
    mFusionItemNum->SetValue(std::to_string(mTargetNum));
}

void UI_FusionItemWin::ShowMaterial() {
    HOTFIX(ShowMaterial);
    const std::int64_t rest = NumAsMat > 0 ? MatMaxNum % NumAsMat : 0;  // too little for another item
    // Shows the material for the chosen number plus the remainder. With 17 materials at 5 each,
    // the remainder is 2, so a number of 3 shows 17/5, 1 shows 7/5 and 0 shows 2/5.
    const std::int64_t shown = mTargetNum * NumAsMat + rest;
    mMaterialNum->text = std::to_string(shown) + "/" + std::to_string(NumAsMat);
    mMatSlider->SetValue(NumAsMat > 0 ? static_cast<float>(shown) / static_cast<float>(NumAsMat) : 0);
}

bool UI_FusionItemWin::HasEnoughGold() const {
    HOTFIX(HasEnoughGold);
    return Player().m_gold >= mNeedGold * mTargetNum;
}

void UI_FusionItemWin::ShowGold() {
    HOTFIX(ShowGold);
    mNeedGoldNum->text = PriceText(HasEnoughGold(), Global::SetCurrencyShow(mNeedGold * mTargetNum));
}

// ---- The furnace
void UI_FusionItemWin::ClickFusionBtn() {
    HOTFIX(ClickFusionBtn);
    if (NetGameManager::HasPendingRequest(GAME_MSG_ID::COMPOSE_EQUIP)) return;  // a second request would use up more material
    NetGameManager::sendmsg(GAME_MSG_ID::COMPOSE_EQUIP, {{"tabId", m_target}, {"num", mTargetNum}});
}

void UI_FusionItemWin::ExplainRefusal() {
    HOTFIX(ExplainRefusal);
    // The furnace also refuses when the number is 0, but then the cost is 0 too and no tip about
    // gold appears.
    if (!HasEnoughGold()) TopTips::ShowTopTips(51);
}

void UI_FusionItemWin::FusionFinish(bool fused) {
    HOTFIX(FusionFinish, fused);
    mStove->ComposeFinish(fused);
}

void UI_FusionItemWin::CloseWin() {
    HOTFIX(CloseWin);
    mStove->OnClose();
}
