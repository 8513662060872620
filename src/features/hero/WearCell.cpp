#include "features/hero/WearCell.h"

#include "core/GameManager.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "features/hero/HeroWindow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_ItemCell.h"
#include "ui/effects/Blinking.h"
#include "ui/tips/DetailsTips.h"

void UI_RoleWearCell::Awake() {
    HOTFIX(Awake);
    mCellBtn->onClick.Subscribe(this, &UI_RoleWearCell::ClickCell);
}

// ---- Refreshing
static bool AnyInBag(enumWearEquipPosType pos, auto fits) {
    return std::ranges::any_of(Player().m_AllItems, [&](const Shared<S_Item>& item) {
        return item->m_equipData && enumWearEquipPosType{item->m_equipData->Pos} == pos && fits(*item->m_data);
    });
}

void UI_RoleWearCell::SetCellState() {
    HOTFIX(SetCellState);
    const auto& worn = mPanel->mSelectedRole()->m_equipDic;
    auto found = worn.find(mCellType);
    mCurEquipTabId = found == worn.end() ? 0 : found->second;
    ShowEquipmentJob(mCurEquipTabId, *this, mEquipCarrerBk, mEquipCarrerType);
    if (mCurEquipTabId < 1) return ShowEmpty();
    if (auto item = TableWrapper<ItemData>::Instance->GetData(mCurEquipTabId)) ShowWorn(*item);
}

void UI_RoleWearCell::ShowEmpty() {
    HOTFIX(ShowEmpty);
    const auto icon = static_cast<std::size_t>(mCellType);
    if (icon < mDefaultIcons.size()) {
        mCellIcon->SetSprite(mDefaultIcons[icon]);
        mCellBk->SetSprite(mDefaultIcons[0]);
    }
    SetGrey(mCellIcon, true);
    mCellBkRim->SetEnabled(false);
    mRedPoint->SetActive(false);
    ItemStars::ShowFirst(m_ItemStars, 0);
    ShowBling(AnyInBag(mCellType, [](const ItemData&) { return true; }));
}

void UI_RoleWearCell::ShowWorn(const ItemData& item) {
    HOTFIX(ShowWorn, item);
    SetImageSprite(mCellIcon, item.Icon, false);
    SetGrey(mCellIcon, false);
    SetItemQuality(mCellBk, mCellBkRim, item.Quality);
    mCellBkRim->SetEnabled(true);
    ItemStars::ShowFirst(m_ItemStars, item.StarNum);
    mRedPoint->SetActive(AnyInBag(mCellType, [&](const ItemData& other) {
        return std::pair(other.Quality, other.StarNum) > std::pair(item.Quality, item.StarNum);
    }));
    ShowBling(false);
}

void UI_RoleWearCell::ShowBling(bool visible) {
    HOTFIX(ShowBling, visible);
    mblingbling->SetEnabled(visible);
    if (auto blinking = mblingbling->node().Get<UI_BlinkingBlinking>()) blinking->SetStopBlinking(!visible);
}

// ---- The player's actions
enum : int { kTakeOff = 5127, kReplace = 5128 };  // captions

void UI_RoleWearCell::ClickCell() {
    HOTFIX(ClickCell);
    mPanel->mSelectedItemTabId = std::max(mCurEquipTabId, 0);
    if (mCurEquipTabId < 1) return mPanel->OpenAllAbleEquips(mCellType);
    if (mCellType == enumWearEquipPosType::Artifact) return ShowArtifactTip();
    auto item = TableWrapper<ItemData>::Instance->GetData(mCurEquipTabId);
    auto equip = TableWrapper<EquipData>::Instance->GetData(mCurEquipTabId);
    if (!item || !equip) return;
    UIManager::ShowUIForms(UIFormConst::DetailsTips,
                           {DetailsTips::WornEquipment, item, equip, mPanel->mSelectedRole(), kTakeOff, kReplace,
                            Slot<>(this, &UI_RoleWearCell::SendTakeOff), Slot<>(this, &UI_RoleWearCell::LookotherEquip)});
}

void UI_RoleWearCell::ShowArtifactTip() {
    HOTFIX(ShowArtifactTip);
    auto item = TableWrapper<ItemData>::Instance->GetData(mCurEquipTabId);
    auto equip = TableWrapper<EquipData>::Instance->GetData(mCurEquipTabId);
    if (!item || !equip) return;
    const bool hasNextLevel = bool(TableWrapper<ItemData>::Instance->GetData(equip->ArtNextId));
    UIManager::ShowUIForms(UIFormConst::ArtifactLevelUpTip,
                           {0, item, equip, kTakeOff, kReplace, mPanel->mSelectedRole(),
                            Slot<>(this, &UI_RoleWearCell::SendTakeOff), Slot<>(this, &UI_RoleWearCell::LookotherEquip),
                            hasNextLevel ? Slot<>(this, &UI_RoleWearCell::OpenArtifactLevelUpWin) : Slot<>()});
}

static void CloseTips() {
    UIManager::CloseUIForms(UIFormConst::DetailsTips);
    UIManager::CloseUIForms(UIFormConst::ArtifactLevelUpTip);
}

void UI_RoleWearCell::SendTakeOff() {
    HOTFIX(SendTakeOff);
    CloseTips();
    NetGameManager::sendmsg(GAME_MSG_ID::TAKEOFFEQUIP, {{"heroId", mPanel->RoleGuid()}, {"pos", mCellType}});
}

void UI_RoleWearCell::LookotherEquip() {
    HOTFIX(LookotherEquip);
    mPanel->OpenAllAbleEquips(mCellType);
    CloseTips();
}

void UI_RoleWearCell::OpenArtifactLevelUpWin() {
    HOTFIX(OpenArtifactLevelUpWin);
    CloseTips();
    mPanel->OpenArtifactLevelupWin();
}
