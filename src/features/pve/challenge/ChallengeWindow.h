#pragma once
#include "ui/UIBaseForm.h"

class UI_ChallengeType;

// The window with the three types of challenges, each with several levels. A few fights per day are free, more can be bought.
class UI_ActivityChallengePanel : public UIBaseForm {
    FIELDS(UI_ActivityChallengePanel, UIBaseForm, m_Title, m_Challengeitem, m_ActivityChallengeCloseBtn, m_ChallengeInfoObj,
           m_ChallengeInfoCloseBtn, m_TitleDesc, m_ChallengeLoopListView, m_ResidueDegree, m_Residuedegree, m_BuyTime,
           m_RefreshTime, m_ChallengeTime)
    OPTIONAL_FIELDS(UI_ActivityChallengePanel, mapType)
public:
    int mapType = 0;  // the selected type, from 1

    void UpdateActivityChallengeScrollData(int index);  // the type's index, from 0

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;

private:
    void Refresh();
    Ref<Component> OnGetChallengeListByIndex(LoopList& list, int index);
    void BuyTimeClick();
    void CloseBtnClick();

    Ref<Text> m_Title, m_TitleDesc, m_ResidueDegree, m_Residuedegree, m_RefreshTime, m_ChallengeTime;
    std::array<Ref<UI_ChallengeType>, 3> m_Challengeitem;
    Ref<Button> m_ActivityChallengeCloseBtn, m_ChallengeInfoCloseBtn, m_BuyTime;
    Ref<Node> m_ChallengeInfoObj;  // the levels of the selected type
    Ref<LoopList> m_ChallengeLoopListView;
    std::vector<int> m_ChallengedataList;  // ids of the listed levels
};
