#pragma once
#include "ui/UIBaseItem.h"

class UI_CampFilter;
class UI_FormationAttrAdditiveItem;
class UI_FormationCell;
class UI_FormationPanel;
class UI_FormationPetCell;
class UI_PetFormationWin;
struct GroupAddData;

// The team in the formation window: six heroes and a pet, their total power and bonuses, and the buttons around them.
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
    void ShowSkip();  // shows the setting that the server has stored
    Ref<Node> CellAt(int position) const;
    void SetCellsParticles(std::string effect);  // shows a pet's effect around each hero; ignores unknown names

    // ---- The bonus for heroes of certain camps
    bool HasBonus(const GroupAddData& bonus) const;  // the team is complete, with exactly the required heroes of each camp
    std::map<int, int> GetFormationCampCount() const;  // heroes by camp; key 0: empty positions

    void Awake() override;

private:
    void ShowWin(bool shown);
    void ShowButton();
    void ShowBonuses();
    void UpdateHorizontalPos(int _idx);  // scrolls the bonus with this index into view
    Ref<Component> OnGetItem(LoopList& list, int index);

    void OnClickBattle();
    void OnClickHelp();
    void SkipBtn();
    void ClosePanelCb();
    void OnClickChoosePet();
    void ClosePetBtn();

    Ref<Node> mWinObj;  // the team
    Ref<Node> mIdle;  // shown instead of the team for heroes who gather idle rewards
    Ref<Node> mFight, mSave;  // the captions of m_BattleBtn
    std::array<Ref<UI_FormationCell>, mCellMax> mCells;
    Ref<UI_FormationPetCell> mPetCell;
    Ref<UI_PetFormationWin> m_PetFormationwin;
    Ref<Text> mPowerContent;
    Ref<LoopList> mLoopListView;  // the bonuses
    Ref<Button> m_ChosePetBtn, m_ClosePetBtn, m_BattleBtn, m_CloseBtn, mHelpBtn;
    Ref<Text> m_PetText, m_PetDes;
    Ref<Node> m_SkipObj;  // shown for fights that can be skipped
    Ref<Button> m_SkipBtn;
    Ref<Text> m_SkipbattleText;
    Ref<Image> m_Select;
    Ref<UI_CampFilter> mFilter;
    std::vector<Ref<Node>> mPetTxs;  // effects, found by the names in the pet table; "null" is an empty one

    std::vector<int> mTableKeys;  // ids of all bonuses
    int m_Skip = 0;  // 1: fights of this kind are skipped
};
