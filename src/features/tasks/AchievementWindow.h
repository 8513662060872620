#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

struct AchievementOne;
class UI_ItemCell;

// The window with the player's achievements. It shows the current step of each group. The player can collect its reward once the
// step is completed.
class UI_AchievementPanel : public UIBaseForm {
    FIELDS(UI_AchievementPanel, UIBaseForm, mLoopListView, m_CloseBtn, m_Title)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;
    void OnDisplay() override;

private:
    void RequestAchievements();
    void UpdateAchievementScrollData();
    void SortAchievement();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<LoopList> mLoopListView;
    Ref<Button> m_CloseBtn;
    Ref<Text> m_Title;
};

// An achievement in the list.
class UI_AchievementBase : public UIBaseItem {
    FIELDS(UI_AchievementBase, UIBaseItem, m_TitleName, m_Number, m_ReceiveBtnText, Slider, m_ItemList, m_ReceiveBtn, m_ReceiveBg,
           m_ReceivedBg)
    OPTIONAL_FIELDS(UI_AchievementBase, m_CurrentTabID)
public:
    int m_CurrentTabID = 0;

    void SetItemUI(const AchievementOne& achievement);

    void Awake() override;

private:
    void ShowState(int state);
    void ReceiveBtnClick();

    Ref<Text> m_TitleName, m_Number, m_ReceiveBtnText;
    Ref<::Slider> Slider;
    std::array<Ref<UI_ItemCell>, 2> m_ItemList;
    Ref<Button> m_ReceiveBtn;
    Ref<Image> m_ReceiveBg, m_ReceivedBg;
};
