#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_ArenaDoorItem;

// The way into the arenas, a door each.
class UI_ArenaPanel : public UIBaseForm {
    FIELDS(UI_ArenaPanel, UIBaseForm, mShopBtn, mShopBtnDesc, mCloseBtn, mTitle, mDoorItems)
public:
    enum Refresh { Doors = 1 };  // an arena has told how it stands

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;
    void OnReconnect() override;
    void OnUpdate() override;

private:
    void SetItems();
    void UpdateItems();
    void ClickShop();
    void CloseBtnClick();

    Ref<Button> mShopBtn, mCloseBtn;
    Ref<Text> mShopBtnDesc, mTitle;
    std::array<Ref<UI_ArenaDoorItem>, 3> mDoorItems;
};

class UI_ArenaDoorItem : public UIBaseItem {
    FIELDS(UI_ArenaDoorItem, UIBaseItem, mTime, mDoorTitle, mDesc, mBtn, mGrayObj, mColoredObj)
    OPTIONAL_FIELDS(UI_ArenaDoorItem, mRankBtn, mBtnObj, mIndex)
public:
    enum Arena { Crystal = 1, Team, Champion };
    int mIndex = 0;  // the arena behind it

    void SetTitle();
    void UpdateItem();
    bool AskWhatFollows();  // once for each countdown that ran out; false: nothing to ask
    void AskAgain();  // it may have been lost, refused, or given a moment before the arena opened

    void Awake() override;

private:
    void ShowTime(std::int64_t seconds);
    void OnClickBtn();
    void EnterTeamArena();
    void EnterChampionArena();
    void ClickRank();

    Ref<Text> mTime, mDoorTitle, mDesc;
    Ref<Button> mBtn, mRankBtn;
    Ref<Node> mGrayObj, mColoredObj;  // below the level that opens it, and from there on
    Ref<Node> mBtnObj;  // while it is closed
    enum { Runs, RanOut, Asked } m_countdown = Runs;
    double m_ranOut = 0;  // when it did
};

// On the arenas' windows, for patches.
class UI_ArenaMainWin : public Component {
    FIELDS(UI_ArenaMainWin, Component)
};
