#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

struct PetBaseData;

// The window where the player assigns pets to the three teams. Its arguments are 1 for the attack or 2 for the defence, and the
// teams' current pets. Each change is sent to the formation window.
class UI_ChampionArenaPetPanel : public UIBaseForm {
    FIELDS(UI_ChampionArenaPetPanel, UIBaseForm, mCloseBtn, mTitleDesc, mLoopListView)
    OPTIONAL_FIELDS(UI_ChampionArenaPetPanel, mFormationCellTabIds, mFormationType)
public:
    std::vector<int> mFormationCellTabIds;  // the pet of each team; below 1: none
    int mFormationType = 0;

    int TeamOf(int pet) const;  // the team that has this pet; -1: none
    // Selects the pet, and removes it from its team or adds it to the first team without a pet. The teams do not change if all
    // have pets, or if the player does not own this one.
    void TogglePet(int pet);
    bool IsSelected(int pet) const { return pet == m_selected; }

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    int FirstTeamWithoutPet() const;  // -1: none
    void SetPet(int team, int pet);
    Ref<Component> OnGetPetByIndex(LoopList& list, int index);

    Ref<Button> mCloseBtn;
    Ref<Text> mTitleDesc;
    Ref<LoopList> mLoopListView;
    int m_selected = 0;  // the pet clicked last
};

// A pet in the list. Pets that the player does not own are grey.
class UI_ChampionArenaPetItem : public UIBaseItem {
    FIELDS(UI_ChampionArenaPetItem, UIBaseItem, mPanel, m_Icon, m_Bg, m_Bg1, m_Light, mMaskObj, m_SelectedBtn, m_Lvl,
           mTeamIdxText)
public:
    void SetPetItem(Ptr<const PetBaseData> pet);

    void Awake() override;

private:
    void ClickSelected();

    Ref<UI_ChampionArenaPetPanel> mPanel;
    Ref<Image> m_Icon, m_Bg, m_Bg1, m_Light;
    Ref<Node> mMaskObj;  // shown if the pet belongs to a team
    Ref<Button> m_SelectedBtn;
    Ref<Text> m_Lvl, mTeamIdxText;
    int m_PetTabId = 0;
};
