#pragma once
#include "data/Formations.h"
#include "data/tables/HeroTables.h"
#include "ui/UIBaseForm.h"

struct S_Role;
class UI_BattleFormationWin;
class UI_FormationHerolistFliterWin;
class UI_HeroHeadGridItem;

// Where the player puts together a team for any fight: six heroes and a pet. Opened with whether the team is only shown, the
// FormationType, the heroes by place, and what that kind of fight takes (FormationKinds.cpp). The fight's answer closes it.
//
// One head at a time is on its way between the list and a cell, or under the player's finger; meanwhile nothing else moves.
class UI_FormationPanel : public UIBaseForm {
    FIELDS(UI_FormationPanel, UIBaseForm, mSetFormationWin, mFliterWin, mMoveItem, mTrans, mTitle, mDesc1, mDesc2, m_ChosePetText,
           m_ChosePetLockBtn)
    OPTIONAL_FIELDS(UI_FormationPanel, CurFormationList, CurPetTabId)
public:
    static inline Ref<UI_FormationPanel> mInstance;
    enum Refresh { TeamSaved = 1, DefenceSaved };

    FormationType mFormationType{};
    std::vector<std::int64_t> CurFormationList = std::vector<std::int64_t>(6);  // by place, 0: empty
    int CurPetTabId = 0;
    CampTypeEnum mCurCamp{};  // whom the list shows
    bool mShowHp() const { return mFormationType == FormationType::Expedition; }  // wounds stay there
    bool IsPlaced(std::int64_t guid) const;

    void ClosePanel();
    void ClickFight();
    void ClickSkip(int skip);
    void UpdateFormationCells();
    void UpdateHerolistWin();

    // ---- Moving heroes
    void PlaceHero(Shared<S_Role> role, Ref<Node> from);  // into the first empty cell
    void LeaveFormation(int place);
    bool BeginDrag(int pointer, int place);  // refused while another head moves
    void Drag(int pointer, Vec3 to);
    void Drop(int pointer, int place);
    void EndDrag(int pointer);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    void ShowPetLock();
    void TakeTeam(const std::vector<std::int64_t>& team);
    void ShowHead(const Shared<S_Role>& role, const Ref<Node>& at);
    void Fly(const Shared<S_Role>& role, const Ref<Node>& from, const Ref<Node>& to);
    void ChangeFormationFinish();

    Ref<UI_BattleFormationWin> mSetFormationWin;
    Ref<UI_FormationHerolistFliterWin> mFliterWin;
    Ref<UI_HeroHeadGridItem> mMoveItem;
    Ref<Node> mTrans;  // the cells
    Ref<Text> mTitle, mDesc1, mDesc2, m_ChosePetText;
    Ref<Image> m_ChosePetLockBtn;

    TweenRef m_flight;
    bool mIsMoving = false;
    int m_pointer = -1;  // the finger that drags; -1: none
    int mOriginalIndx = -1, mTargetIndex = -1;  // from which cell, and onto which
};
