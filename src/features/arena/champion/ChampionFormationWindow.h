#pragma once
#include "platform/motion/Tween.h"
#include "platform/ui/Pointer.h"
#include "ui/cells/UI_Team3v3MemberHead.h"
#include "ui/team/TeamWindow.h"

class UI_CampFilter;
class UI_ChampionArenaTeamData;
class UI_TeamPosition;

// The window where the player forms three teams for the champions' arena. The heroes to choose from slide in from below. The
// window's arguments are Attack (1) and the opponent's id, or Defence (2).
class UI_ChampionArenaSetFormationPanel : public UI_TeamWindow {
    FIELDS(UI_ChampionArenaSetFormationPanel, UI_TeamWindow, mCells, mTeamUIs, mPetMoveItem, mFilter, mFliterRoot, mPower,
           mBattleDesc, mSkipDesc, mTitle, mPetDesc, mFormationDesc, mBattleBtn, mCloseBtn, mSetFormationBtn, mPetBtn, mSkipBtn,
           mMaskBtn, mSkipIcon, mSkipObj)
    OPTIONAL_FIELDS(UI_ChampionArenaSetFormationPanel, mWinType, mEnemyGid)
public:
    enum Purpose { Attack = 1, Defence };
    int mWinType = 0;  // a Purpose
    std::int64_t mEnemyGid = 0;

    void UpdateFormationCells() override;
    Ref<Node> CellAt(int position) const override;
    bool CanAddHero() const override;
    bool CanRemoveHero() const override;
    bool CanDragEmptyPosition() const override { return false; }

    void SelectedSortBtn(int team);

    // Called in this order while a finger drags a pet. DragFinishPet is omitted if the pet is not dropped on a team.
    bool TriggerDragPet(int pointer, int team);  // returns false if another pet is dragged or the team has none
    void DragPet(int pointer, Vec3 to);
    void DragFinishPet(int pointer, int team);
    void SwapPet(int pointer);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    void InitPanel();
    void ShowSkip();
    void Slide(bool up);
    void ClickSetFormation();
    void ClickMaskBtn();
    void ClickPet();
    void ClickSkip();
    void ClickBattle();
    std::vector<int> Pets() const;  // the pet of each team
    void ExchangePets(int team, int other);
    void ResetSortButtons();

    std::array<Ref<UI_TeamPosition>, 18> mCells;  // six for each team
    std::array<Ref<UI_ChampionArenaTeamData>, 3> mTeamUIs;
    Ref<UI_Team3v3PetHead> mPetMoveItem;
    Ref<UI_CampFilter> mFilter;
    Ref<Node> mFliterRoot;  // the list of heroes to choose from
    Ref<Text> mPower, mBattleDesc, mSkipDesc, mTitle, mPetDesc, mFormationDesc;
    Ref<Button> mBattleBtn, mCloseBtn, mSetFormationBtn, mPetBtn, mSkipBtn, mMaskBtn;
    Ref<Image> mSkipIcon, mSkipObj;
    TweenRef m_slide;
    bool m_heroListOpen = false;
    int mSortOriginIdx = -1;  // the team selected to change places with another; -1: none
    int m_petPointer = -1;  // id of the finger that drags a pet
    int m_originPetTeam = -1;  // the team from which the pet is dragged
    int m_targetPetTeam = -1;  // the team to which the pet is dragged
};

enum class ChampionArenaSortBtn_State { None, Default, Selected, Idle };

// The parts of one team besides its heroes: its pet, and the button that changes its place in the order.
class UI_ChampionArenaTeamData : public UIBaseItem {
    FIELDS(UI_ChampionArenaTeamData, UIBaseItem, mPanel, mIndex, mSortNum, mPetItem, mSelectedBtn, mBtnDefault, mBtnSelected,
           mBtnIdle)
public:
    int mIndex = 0;  // the team
    Ref<UI_Team3v3PetHead> mPetItem;

    void SetState(ChampionArenaSortBtn_State state);

    void Awake() override;

private:
    void ClickBtn();

    Ref<UI_ChampionArenaSetFormationPanel> mPanel;
    Ref<Text> mSortNum;
    Ref<Button> mSelectedBtn;
    Ref<Node> mBtnDefault, mBtnSelected, mBtnIdle;
};

// Lets the player drag a team's pet to another team, which swaps their pets.
class UI_ChampionArenaPetDragCell : public UIBaseItem {
    FIELDS(UI_ChampionArenaPetDragCell, UIBaseItem, mPanel, mIndex)
public:
    int mIndex = 0;  // the team

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    Ref<UI_ChampionArenaSetFormationPanel> mPanel;
};
