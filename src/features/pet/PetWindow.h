#pragma once
#include "data/records/PetRecords.h"
#include "ui/UIBaseForm.h"
#include "ui/refresh/RefreshPet.h"

class UISound;
class UI_ItemCell;
class UI_PetAdvance;
class UI_PetDetails;
class UI_PetPreview;
class UI_SkillInfoPop;

// The pets' window, with a card for each pet, and a page for upgrades of the player's own pets. Message handlers refresh it with
// a RefreshPet as the first argument.
class UI_PetPanel : public UIBaseForm {
    FIELDS(UI_PetPanel, UIBaseForm, m_PetTitle, m_CloseBtn, m_HelpBtn, m_GoldCost, m_PetCost1, m_PetCost2, m_PetCanvasObj,
           mLoopListView, m_PreviousBtn, m_NextBtn, m_PetDetails, m_CloseBtn1, m_PetAdvance, m_PetPreview, m_PetRebornObj,
           m_GetText, m_GetItemListView, m_GetItemBtn, mSkillInfo, mSoundGradeUp, mSoundAdvance, mSoundSkillGradeup)
public:
    static inline Ref<UI_PetPanel> mInstance;

    void PlayClickSound(RefreshPet sound);
    void ShowAdvance(int pet);
    void HideAdvance();

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    enum Sound { Requested, Succeeded };

    void ShowPets();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);
    void ShowArrows();
    void ShowCurrency();
    void ShowPetAttr(int pet);
    void BackToList();
    void ShowPreview(int pet);
    void ShowReborn();
    void FillReborn(UI_ItemCell& cell, int index);
    void HideReborn();
    void ClickHelp();
    Ref<UISound> SoundOf(RefreshPet sound) const;

    Ref<Text> m_PetTitle;
    Ref<Button> m_CloseBtn, m_HelpBtn;
    Ref<Text> m_GoldCost, m_PetCost1, m_PetCost2;  // the player's gold and items for pets
    Ref<Node> m_PetCanvasObj;  // the list of cards
    Ref<LoopList> mLoopListView;
    Ref<Image> m_PreviousBtn, m_NextBtn;  // arrows, shown while the list can be scrolled that way
    Ref<UI_PetDetails> m_PetDetails;
    Ref<Button> m_CloseBtn1;  // back to the list
    Ref<UI_PetAdvance> m_PetAdvance;
    Ref<UI_PetPreview> m_PetPreview;
    Ref<Node> m_PetRebornObj;  // the items refunded by a rebirth
    Ref<Text> m_GetText;
    Ref<LoopList> m_GetItemListView;
    Ref<Button> m_GetItemBtn;
    Ref<UI_SkillInfoPop> mSkillInfo;
    int m_pendingPet = 0;  // a newly activated pet, to be shown as soon as its data has arrived
    Ref<UISound> mSoundGradeUp, mSoundAdvance, mSoundSkillGradeup;  // each has a clip for every Sound
};
