#pragma once
#include "ui/UIBaseForm.h"
#include "ui/cells/UI_Team3v3AwardItem.h"

// What an arena's season pays at its end, by rank.
class UI_SeasonAwardPanel : public UIBaseForm {
    FIELDS(UI_SeasonAwardPanel, UIBaseForm, mLoopListView, CloseBtn, mRuleDesc, mTitle, mItemsRoot)
public:
    explicit UI_SeasonAwardPanel(int type = 1, std::string row = "");  // PvpEndDropData tells the types
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    Ref<Component> GetAward(LoopList& list, int index);

    int m_type;
    std::string m_row;  // its template
    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn;
    Ref<Text> mRuleDesc, mTitle;
    Ref<Node> mItemsRoot;
    std::vector<int> AwardTableKeys;
};

class UI_Team3v3AwardPanel : public UI_SeasonAwardPanel {
    FIELDS(UI_Team3v3AwardPanel, UI_SeasonAwardPanel)
public:
    UI_Team3v3AwardPanel();
};
class UI_ChampionArenaAwardPanel : public UI_SeasonAwardPanel {
    FIELDS(UI_ChampionArenaAwardPanel, UI_SeasonAwardPanel)
public:
    UI_ChampionArenaAwardPanel();
};
class UI_ChampionArenaAwardItem : public UI_Team3v3AwardItem {
    FIELDS(UI_ChampionArenaAwardItem, UI_Team3v3AwardItem)
};
