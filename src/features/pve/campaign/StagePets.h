#pragma once
#include "ui/UIBaseItem.h"

struct PetBaseData;

// A pet in the list below. Its button adds the pet to the team, or removes it.
class UI_UpFormationForPetItem : public UIBaseItem {
    FIELDS(UI_UpFormationForPetItem, UIBaseItem, mRequestBtn, mBtnImage, mHeadIcon, m_PetName, m_BtnDesc, mBk)
public:
    // Called with the pet, whether to add it to the team, and a callback for the new state.
    Slot<int, bool, Slot<bool>> OnSendQuest;
    void SetItemData(const PetBaseData& pet, bool owned, bool inTeam);

    void Awake() override;

private:
    void PetIsOwner(bool owned);
    void UpdateButtonState(bool inTeam);
    void OnRequestClicked();

    Ref<Button> mRequestBtn;
    Ref<Image> mBtnImage, mHeadIcon, mBk;
    Ref<Text> m_PetName, m_BtnDesc;
    int mPetGuid = 0;
    bool mPetOwner = false, mPetIsInFormation = false;
};

// The panel to choose the pet for the campaign's fights.
class UI_UpFormationForPetWin : public UIBaseItem {
    FIELDS(UI_UpFormationForPetWin, UIBaseItem, mWinObj, mCloseBtn, mLoopListView)
public:
    void Awake() override;

private:
    void ClickTagWin(int tag);
    void InitWin();
    void UpdateScrollData();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void UpdatePetItemState(int pet, bool inTeam, Slot<bool> done);

    Ref<Node> mWinObj;
    Ref<Button> mCloseBtn;
    Ref<LoopList> mLoopListView;
};
