#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_Team3v3Item;
struct PvpEndDropData;

// What the season pays at its end, by rank.
class UI_ChampionArenaAwardPanel : public UIBaseForm {
    FIELDS(UI_ChampionArenaAwardPanel, UIBaseForm, mLoopListView, CloseBtn, mRuleDesc, mTitle, mItemsRoot)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    Ref<Component> GetAward(LoopList& list, int index);

    Ref<LoopList> mLoopListView;
    Ref<Button> CloseBtn;
    Ref<Text> mRuleDesc, mTitle;
    Ref<Node> mItemsRoot;
    std::vector<int> AwardTableKeys;
};
class UI_ChampionArenaAwardItem : public UIBaseItem {
    FIELDS(UI_ChampionArenaAwardItem, UIBaseItem, mItems, mRank, mRank1, mRank2, mRank3)
public:
    void SetItem(const PvpEndDropData& band);

private:
    std::array<Ref<UI_Team3v3Item>, 5> mItems;
    Ref<Text> mRank;
    Ref<Image> mRank1, mRank2, mRank3;
};
