#pragma once
#include "ui/UIBaseItem.h"

struct ChallengeData;
struct ChallengeListData;
class UI_ItemCell;

// Return the player's record for a type of challenge, from 1, and the number of fights left today. Null and 0 if the server has
// not sent it yet.
const ChallengeListData* ChallengesOf(int type);
int ChallengesLeft(int type);

// The entry for one type of challenge.
class UI_ChallengeType : public UIBaseItem {
    FIELDS(UI_ChallengeType, UIBaseItem, m_Title, m_BtnText, m_HelpBtn, m_ChallengeBtn, m_RedPoint)
public:
    Slot<int> OnChoose;  // called with the type's index, from 0, to list its levels

    void SetIndex(int newIndex);  // 0 to 2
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

// A level of a challenge, with the required player level, the rewards, and the button for the fight.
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
    int m_id = 0;  // id in ChallengeData
    int m_type = 0;  // the type of challenge, from 1
};
