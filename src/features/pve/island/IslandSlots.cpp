/*
 * Draws the building slots of the island and runs their animations. The window raises events with
 * a position, and a slot compares it with mIndex before it acts. An update event makes the slot
 * read its building with ReadState, then show either the building or the mark of an empty slot.
 * From then on UpdateCircle turns mHasHoly and mIsProduceFull into a filling ring or a shaking
 * icon. The buttons change no state here: they open a window or send a request.
 */
#include "features/pve/island/IslandSlots.h"

#include "features/pve/island/Island.h"
#include "features/pve/island/IslandWindow.h"
#include "net/NetGameManager.h"
#include "platform/base/Random.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "ui/UIManager.h"

// ---- All slots
void UI_IslandSlot::Awake() {
    HOTFIX(Awake);
    mSelectedMineBtn->onClick.Subscribe(this, &UI_IslandSlot::ClickSelect);
    mGetAwardBtn->onClick.Subscribe(this, &UI_IslandSlot::ClickCollect);
    mPanel->OnUpdateAwardCircleState.Subscribe(this, &UI_IslandSlot::UpdateCircleState);
    mPanel->OnInitAwardCircle.Subscribe(this, &UI_IslandSlot::InitAwardCircle);
    mPanel->OnUpdateAwardCircle.Subscribe(this, &UI_IslandSlot::UpdateCircle);
}

void UI_IslandSlot::InitItem(int position) {
    HOTFIX(InitItem, position);
    if (position == mIndex) mChildObj->SetActive(false);
}

// Tells three states apart: without an entry the slot is locked and hidden, with an entry but no
// table row it is empty, and with both it is occupied. It also clears mHasHoly, which stops the
// ring until the caller sets it again.
bool UI_IslandSlot::ReadState() {
    HOTFIX(ReadState);
    auto building = Island::Building(mIndex);
    mChildObj->SetActive(building != nullptr);
    mHomelandTabId = building ? building->mTabId : 0;
    mHasHoly = false;
    mIsProduceFull = false;
    if (auto row = Island::Row(mHomelandTabId)) mIsProduceFull = building->mProduce >= row->storage;
    return building != nullptr;
}

void UI_IslandSlot::ShowBuilding(const std::string& icon) {
    HOTFIX(ShowBuilding, icon);
    mySequence1.Kill();
    mEmptyIcon->SetActive(false);
    BuildingImage()->SetActive(true);
    SetImageSprite(BuildingImage(), icon, false);
}

void UI_IslandSlot::ShowEmpty(float up, float down) {
    HOTFIX(ShowEmpty, up, down);
    // ClickSelect recognizes an empty slot by this 0.
    mHomelandTabId = 0;
    mAwardCirecleObj->SetActive(false);
    BuildingImage()->SetActive(false);
    mEmptyIcon->SetActive(true);
    // An empty slot can be refreshed repeatedly, so the old endless loop has to end before a new
    // one moves the same mark.
    mySequence1.Kill();
    const Ref<Node> mark(mEmptyIcon->node());
    Sequence bounce(this);
    bounce.Then(Tween::LocalY(mark, up, 0.4)).Then(Tween::LocalY(mark, down, 0.4));
    bounce.Loops(-1);
    mySequence1 = bounce;
}

// ---- The ring. One turn takes as long as the interval between the window's requests.
void UI_IslandSlot::UpdateCircleState(bool full, int position) {
    HOTFIX(UpdateCircleState, full, position);
    if (position == mIndex) mIsProduceFull = full;
}

// Also ends the shaking and undoes its tilt, as the sequence may be killed in the middle of a
// turn. mIsProduceFull stays as it is, so a producing building that is still full shakes again in
// the next frame.
void UI_IslandSlot::InitAwardCircle(int position) {
    HOTFIX(InitAwardCircle, position);
    if (position != mIndex) return;
    mCircle->SetFill(0);
    mIsPlaying = false;
    mySequence.Kill();
    mCircleIcon->SetLocalPos(Vec3(0));
    mCircleIcon->SetAngles(Vec3(0));
}

void UI_IslandSlot::UpdateCircle() {
    HOTFIX(UpdateCircle);
    if (!mHasHoly) return;
    if (mIsProduceFull) {
        if (!mIsPlaying) Shake();
    } else if (mIsPlaying) {
        InitAwardCircle(mIndex);  // the products have been collected
    } else {
        // A turn takes 1 / 0.1 = 10 seconds, like kInterval in
        // UI_IslandMainPanel::SetTimerToSendMsg, so change both together. A frame of 0.02 s adds
        // 0.002. The ring shows elapsed time, not the stored amount.
        constexpr float kTurnsPerSecond = 0.1F;
        mCircle->SetFill(mCircle->Fill() >= 1 ? 0 : mCircle->Fill() + Clock::delta * kTurnsPerSecond);
    }
}

namespace {
struct Turn {
    float degrees;
    double seconds;
};
}  // namespace

void UI_IslandSlot::Shake() {
    HOTFIX(Shake);
    // The swings get smaller and end at 0 degrees, so the loop restarts without a jump. They take
    // 0.75 s, and with the pause a round lasts 1.15 s.
    static constexpr Turn kTurns[] = {{-8, 0.2}, {5, 0.15}, {-2, 0.15}, {1, 0.15}, {0, 0.1}};
    mCircle->SetFill(1);
    mIsPlaying = true;
    Sequence shake(this);
    for (const Turn& turn : kTurns) shake.Then(Tween::RotateZ(mCircleIcon, turn.degrees, turn.seconds));
    shake.Wait(0.4);
    shake.Loops(-1);
    mySequence = shake;
}

// ---- The buttons
void UI_IslandSlot::ClickSelect() {
    HOTFIX(ClickSelect);
    const bool empty = mHomelandTabId < 1;
    if (empty) UIManager::ShowUIForms(UIFormConst::IslandBuildChoose, {static_cast<CreateHomelandPosType>(Kind()), mIndex});
    else UIManager::ShowUIForms(UIFormConst::IslandBuildLevelUp, {mHomelandTabId, mIndex});
}

void UI_IslandSlot::ClickCollect() {
    HOTFIX(ClickCollect);
    NetGameManager::sendmsg(GAME_MSG_ID::FIELDRECEIVE, {{"pos", mIndex}});
}

// ---- Mines
void UI_IslandBuildingMine::Awake() {
    HOTFIX(Awake);
    UI_IslandSlot::Awake();
    mPanel->OnInitMineItem.Subscribe(this, &UI_IslandBuildingMine::InitItem);
    mPanel->OnUpdateMineItem.Subscribe(this, &UI_IslandBuildingMine::SetItem);
}

int UI_IslandBuildingMine::Kind() const {
    HOTFIX(Kind);
    return static_cast<int>(CreateHomelandPosType::Mine);
}

Ref<Image> UI_IslandBuildingMine::BuildingImage() const {
    HOTFIX(BuildingImage);
    return mMineIcon;
}

void UI_IslandBuildingMine::SetItem(int position) {
    HOTFIX(SetItem, position);
    // ReadState has to run before the row is looked up, as it sets mHomelandTabId.
    if (position != mIndex || !ReadState()) return;
    auto row = Island::Row(mHomelandTabId);
    if (!row) return ShowEmpty(50, 33);
    const int product = Island::ProductOf(row->Type);
    mHasHoly = product != 0;
    if (mHasHoly) SetItemIcon(mAwardIcon, product);
    mAwardCirecleObj->SetActive(true);
    ShowBuilding(row->Icon1);
}

// ---- Altars
void UI_IslandBuildingHolyItem::Awake() {
    HOTFIX(Awake);
    UI_IslandSlot::Awake();
    mPanel->OnInitHolyItem.Subscribe(this, &UI_IslandBuildingHolyItem::InitItem);
    mPanel->OnUpdateHolyItem.Subscribe(this, &UI_IslandBuildingHolyItem::UpdateHolyItem);
    mPanel->PauseHolyIcon.Subscribe(this, &UI_IslandBuildingHolyItem::PauseHoly);
}

int UI_IslandBuildingHolyItem::Kind() const {
    HOTFIX(Kind);
    return static_cast<int>(CreateHomelandPosType::Holy);
}

Ref<Image> UI_IslandBuildingHolyItem::BuildingImage() const {
    HOTFIX(BuildingImage);
    return mIcon;
}

void UI_IslandBuildingHolyItem::UpdateHolyItem(int position) {
    HOTFIX(UpdateHolyItem, position);
    if (position != mIndex || !ReadState()) return;
    auto row = Island::Row(mHomelandTabId);
    // Comes before the test for a row, so that a slot that became empty stops floating too, and
    // before the new Call, which it would otherwise cancel.
    PauseHoly();
    if (!row) return ShowEmpty(44, 24);
    mHasHoly = row->Type == static_cast<int>(IslandLevelupType::Physic);
    mAwardCirecleObj->SetActive(mHasHoly);
    SetItemIcon(mAwardIcon, Island::kStamina);
    ShowBuilding(row->Icon1);
    Call(&UI_IslandBuildingHolyItem::RandomRestart, static_cast<float>(Random::Int(0, 10)) * 0.1F);  // not all at the same time
}

// Takes no position, so one raise of PauseHolyIcon stops the altars whichever slot it names. The
// icon returns to -50, the height where the floating starts and ends. Only UpdateHolyItem
// schedules it again.
void UI_IslandBuildingHolyItem::PauseHoly() {
    HOTFIX(PauseHoly);
    CancelCall(&UI_IslandBuildingHolyItem::RandomRestart);
    mySequence2.Kill();
    const Vec3 pos = mIcon->node().LocalPos();
    mIcon->node().SetLocalPos(Vec3(pos.x, -50, 0));
}

void UI_IslandBuildingHolyItem::RandomRestart() {
    HOTFIX(RandomRestart);
    const Ref<Node> icon(mIcon->node());
    Sequence floating(this);
    floating.Then(Tween::LocalY(icon, -60, 1)).Then(Tween::LocalY(icon, -50, 1));
    floating.Loops(-1);
    mySequence2 = floating;
}
