#pragma once
#include "ui/UIBaseItem.h"

struct ChallengeData;
struct ChallengeListData;
class UI_ItemCell;

// The fights of a kind of challenge, from 1, and those that are left; none before the server has told.
const ChallengeListData* ChallengesOf(int type);
int ChallengesLeft(int type);

// One kind of challenge.
class UI_ChallengeType : public UIBaseItem {
    FIELDS(UI_ChallengeType, UIBaseItem, m_Title, m_BtnText, m_HelpBtn, m_ChallengeBtn, m_RedPoint)
public:
    Slot<int> OnChoose;  // its index, from 0: the window lists its levels

    void SetIndex(int place);  // of three
    void ShowRedPoint(bool visible);
    static std::string GetTitle(int type);

    void Awake() override;

private:
    void HelpBtn();
    void ChallengeBtnClick();

    int index = 0;
    Ref<Text> m_Title, m_BtnText;
    Ref<Button> m_HelpBtn, m_ChallengeBtn;
    Ref<Node> m_RedPoint;
};

// One level of it: what it asks for and pays, and the way to its fight.
class UI_ChallengeItem : public UIBaseItem {
    FIELDS(UI_ChallengeItem, UIBaseItem, m_Lvl, m_power, m_NeedLvl, m_ChallengeBtn, m_ItemList)
public:
    void SetItemUI(const ChallengeData& row, int position);

    void Awake() override;

private:
    void ChallengeBtnClick();

    Ref<Text> m_Lvl, m_power, m_NeedLvl;
    Ref<Button> m_ChallengeBtn;
    std::array<Ref<UI_ItemCell>, 2> m_ItemList;
    int m_id = 0, m_type = 0;
};
