#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_ArenaDoorItem;

// The window where the player chooses an arena. Each arena is entered through a door.
class UI_ArenaPanel : public UIBaseForm {
    FIELDS(UI_ArenaPanel, UIBaseForm, mShopBtn, mShopBtnDesc, mCloseBtn, mTitle, mDoorItems)
public:
    enum Refresh { Doors = 1 };  // the state of an arena has changed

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

// The door to an arena. Shows whether the arena is open, and the time until this changes. The crystal arena is always open: its
// door shows the time until the season ends.
class UI_ArenaDoorItem : public UIBaseItem {
    FIELDS(UI_ArenaDoorItem, UIBaseItem, mTime, mDoorTitle, mDesc, mBtn, mGrayObj, mColoredObj)
    OPTIONAL_FIELDS(UI_ArenaDoorItem, mRankBtn, mBtnObj, mIndex)
public:
    enum Arena { Crystal = 1, Team, Champion };
    int mIndex = 0;  // the arena behind the door, see Arena

    void SetTitle();
    void UpdateItem();
    // Requests the arena's new state once the countdown has ended. Returns false if there is nothing to request.
    bool RequestNextState();
    void AllowRetry();  // lets the door repeat its last request, whose response may have been lost, refused or too early

    void Awake() override;

private:
    void ShowTime(std::int64_t seconds);
    void OnClickBtn();
    void EnterTeamArena();
    void EnterChampionArena();
    void ClickRank();

    Ref<Text> mTime, mDoorTitle, mDesc;
    Ref<Button> mBtn, mRankBtn;
    Ref<Node> mGrayObj;  // shown below the required player level
    Ref<Node> mColoredObj;  // shown from the required player level on
    Ref<Node> mBtnObj;  // shown while the arena is closed
    enum { CountingDown, Expired, Requested } m_countdown = CountingDown;
    double m_expiredAt = 0;  // when the countdown ended
};

// Does nothing itself. Templates and patches may put it on the arenas' windows.
class UI_ArenaMainWin : public Component {
    FIELDS(UI_ArenaMainWin, Component)
};
