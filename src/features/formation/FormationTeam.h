#pragma once
#include "ui/UIBaseItem.h"

class UI_CampFilter;
class UI_FormationAttrAdditiveItem;
class UI_FormationCell;
class UI_FormationPanel;
class UI_FormationPetCell;
class UI_PetFormationWin;
struct GroupAddData;

// The team in the formation window: its six places and its pet, what they are worth together, and the buttons around them.
class UI_BattleFormationWin : public UIBaseItem {
    FIELDS(UI_BattleFormationWin, UIBaseItem, mWinObj, mPanel, mCells, mPetCell, m_PetFormationwin, mPowerContent, mLoopListView,
           m_ChosePetBtn, m_ClosePetBtn, m_BattleBtn, m_CloseBtn, mHelpBtn, m_PetText, m_PetDes, m_SkipObj, m_SkipBtn,
           m_SkipbattleText, m_Select, mFilter)
    OPTIONAL_FIELDS(UI_BattleFormationWin, mPetTxs, mIdle, mFight, mSave)
public:
    static constexpr int mCellMax = 6;
    Ref<UI_FormationPanel> mPanel;

    void OpenWin();
    void CloseWin();
    void ShowTeam();
    void ShowSkip();  // as the server has it
    Ref<Node> CellAt(int place) const;
    void SetCellsParticles(std::string effect);  // the pet's, around each hero; an unknown name changes nothing

    // ---- The bonus for heroes of certain camps
    bool IsMet(const GroupAddData& bonus) const;  // exactly as many of each camp, and nobody missing
    std::map<int, int> GetFormationCampCount() const;  // 0: empty places

    void Awake() override;

private:
    void ShowWin(bool shown);
    void ShowButton();
    void ShowBonuses();
    Ref<Component> OnGetItem(LoopList& list, int index);

    void OnClickBattle();
    void OnClickHelp();
    void SkipBtn();
    void ClosePanelCb();
    void OnClickChoosePet();
    void ClosePetBtn();

    Ref<Node> mWinObj, mIdle;  // the team; in its place, what those do who are only shown
    Ref<Node> mFight, mSave;  // what m_BattleBtn says
    std::array<Ref<UI_FormationCell>, mCellMax> mCells;
    Ref<UI_FormationPetCell> mPetCell;
    Ref<UI_PetFormationWin> m_PetFormationwin;
    Ref<Text> mPowerContent;
    Ref<LoopList> mLoopListView;  // the bonuses
    Ref<Button> m_ChosePetBtn, m_ClosePetBtn, m_BattleBtn, m_CloseBtn, mHelpBtn;
    Ref<Text> m_PetText, m_PetDes;
    Ref<Node> m_SkipObj;  // in fights that need not be played
    Ref<Button> m_SkipBtn;
    Ref<Text> m_SkipbattleText;
    Ref<Image> m_Select;
    Ref<UI_CampFilter> mFilter;
    std::vector<Ref<Node>> mPetTxs;  // by the names that the pet table gives; "null" has nothing in it

    std::vector<int> mTableKeys;  // the bonuses that there are
    int m_Skip = 0;
};
