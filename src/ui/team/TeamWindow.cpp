/*
 * Keeps a team as a list of guids by position and changes it through taps and drags. A tap changes
 * the list at once and then lets mMoveItem fly, with ChangeFormationFinish bringing positions and
 * marks up to date on arrival. A drag runs through BeginDrag, Drag, Drop and EndDrag, and touches
 * the list only in the last of them. Both share mMoveItem, so IsBusy keeps one from starting
 * during the other. Derived windows supply the positions and can restrict moves through the
 * virtual methods.
 */
#include "ui/team/TeamWindow.h"

#include "data/PlayerData.h"
#include "platform/ui/Canvas.h"
#include "ui/UIManager.h"
#include "ui/cells/UI_HeroHeadGridItem.h"
#include "ui/team/TeamHeroes.h"
#include "ui/tips/TopTips.h"

// Also closes windows that the player has opened above a team window. If a level-up is shown above it, the team window closes
// afterwards.
void UI_TeamWindow::CloseAll() {
    HOTFIX_STATIC(UI_TeamWindow, CloseAll);
    using enum UIFormConst;
    for (UIFormConst team : {Formation, ChampionSetFormation}) {
        // These can lie above the team window, so they are closed before CloseWhenOnTop is called
        // for it.
        if (UIManager::isUIActive(team))
            for (UIFormConst opened : {FormationAttrTip, HelpPanel, ChampionArenaPet}) UIManager::CloseUIForms(opened);
        UIManager::CloseWhenOnTop(team);
    }
}

void UI_TeamWindow::PrepareTeam() {
    HOTFIX(PrepareTeam);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mMoveItem->node().GetOrAdd<GroupAlpha>()->blocksHits = false;  // lets the position below receive the drop
    mMoveItem->SetActive(false);
}

void UI_TeamWindow::StopMoving() {
    HOTFIX(StopMoving);
    m_flight.Kill();
    // Together with the reset of m_pointer this makes IsBusy false, so a move that was cut short
    // does not block the next opening.
    mIsMoving = false;
    mMoveItem->SetActive(false);
    m_pointer = -1;
}

void UI_TeamWindow::ShowHeroes() {
    HOTFIX(ShowHeroes);
    // Zeroing a guid keeps the other heroes at their positions, where erasing it would shift them.
    for (std::int64_t& guid : CurFormationList)
        if (!CanFight(guid)) guid = 0;
    UpdateFormationCells();
    UpdateHerolistWin();
}

bool UI_TeamWindow::CanFight(std::int64_t guid) const {
    HOTFIX(CanFight, guid);
    const Shared<S_Role> role = Player().GetRole(guid);
    return role && role->m_roleLevel >= MinLevel();
}

bool UI_TeamWindow::IsPlaced(std::int64_t guid) const {
    HOTFIX(IsPlaced, guid);
    return std::ranges::find(CurFormationList, guid) != CurFormationList.end();
}

int UI_TeamWindow::Power() const {
    HOTFIX(Power);
    int power = 0;
    for (std::int64_t guid : CurFormationList)
        if (auto role = Player().GetRole(guid)) power += role->m_power;
    return power;
}

void UI_TeamWindow::UpdateHerolistWin() {
    HOTFIX(UpdateHerolistWin);
    mFliterWin->SetScrollViewData();
}

// ---- Taps: a head flies between the list and the team
void UI_TeamWindow::PlaceHero(Shared<S_Role> role, Ref<Node> from) {
    HOTFIX(PlaceHero, role, from);
    if (IsBusy() || !CanAddHero()) return;
    // With guids 7, 0, 9, 0 the hero goes to position 1.
    auto free = std::ranges::find(CurFormationList, 0);
    if (free == CurFormationList.end()) return TopTips::ShowTopTips(5091);  // "no room left"
    *free = role->m_guid;
    // The list already holds the guid, so IsPlaced is true from here on, but the position is
    // redrawn only when the head arrives.
    Fly(role, from, CellAt(static_cast<int>(free - CurFormationList.begin())));
}

void UI_TeamWindow::LeaveFormation(int position) {
    HOTFIX(LeaveFormation, position);
    if (IsBusy() || !CanRemoveHero()) return;
    Shared<S_Role> role = Player().GetRole(std::exchange(CurFormationList.at(static_cast<std::size_t>(position)), 0));
    if (!role) return;
    // The position is emptied before the head takes off, so that the hero is not shown twice.
    UpdateFormationCells();
    Fly(role, CellAt(position), GetDownFormationPos(role->m_guid));
}

Ref<Node> UI_TeamWindow::GetDownFormationPos(std::int64_t guid) const {
    HOTFIX(GetDownFormationPos, guid);
    return mFliterWin->FindGuidTransform(guid);
}

void UI_TeamWindow::Fly(const Shared<S_Role>& role, const Ref<Node>& from, const Ref<Node>& to) {
    HOTFIX(Fly, role, from, to);
    // Without a target, such as for a hero whose row is not in view, the change is finished
    // without a flight.
    if (!to) return ChangeFormationFinish();
    ShowHead(role, from);
    mIsMoving = true;
    m_flight = Tween::Move(mMoveItem->node(), to->Pos(), 0.25).OnEnd([this] { ChangeFormationFinish(); });
}

void UI_TeamWindow::ChangeFormationFinish() {
    HOTFIX(ChangeFormationFinish);
    mIsMoving = false;
    mMoveItem->SetActive(false);
    UpdateFormationCells();
    mFliterWin->UpdateMasks();
}

void UI_TeamWindow::ShowHead(const Shared<S_Role>& role, const Ref<Node>& at) {
    HOTFIX(ShowHead, role, at);
    mMoveItem->SetActive(true);
    mMoveItem->SetItemUI(role);
    mMoveItem->node().SetPos(at->Pos());
}

// ---- Drags: swap the heroes of two positions. Other fingers are ignored meanwhile.
bool UI_TeamWindow::BeginDrag(int pointer, int position) {
    HOTFIX(BeginDrag, pointer, position);
    const Shared<S_Role> role = Player().GetRole(CurFormationList.at(static_cast<std::size_t>(position)));
    if (IsBusy() || !(role || CanDragEmptyPosition())) return false;
    m_pointer = pointer;
    mOriginalIndx = position;
    // Stays −1 unless a position reports a drop, so a release elsewhere swaps nothing.
    mTargetIndex = -1;
    if (role) ShowHead(role, CellAt(position));
    return true;
}

void UI_TeamWindow::Drag(int pointer, Vec3 to) {
    HOTFIX(Drag, pointer, to);
    if (pointer == m_pointer) mMoveItem->node().SetPos(to);
}

void UI_TeamWindow::Drop(int pointer, int position) {
    HOTFIX(Drop, pointer, position);
    // Has to arrive before EndDrag, which resets m_pointer and uses this index.
    if (pointer == m_pointer) mTargetIndex = position;
}

void UI_TeamWindow::EndDrag(int pointer) {
    HOTFIX(EndDrag, pointer);
    if (pointer != m_pointer) return;
    m_pointer = -1;
    mMoveItem->SetActive(false);
    auto hero = [this](int position) -> std::int64_t& { return CurFormationList.at(static_cast<std::size_t>(position)); };
    // Dragging position 0 to 2 turns guids 7, 0, 9 into 9, 0, 7. The team keeps its members, so
    // the marks in the list stay valid.
    if (mTargetIndex >= 0) std::swap(hero(mOriginalIndx), hero(mTargetIndex));
    // Needed even without a swap, to bring back the head that was hidden when the drag began.
    UpdateFormationCells();
}
