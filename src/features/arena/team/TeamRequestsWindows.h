/*
 * Declares a shared base for windows with requests, two windows derived from it, and the row type
 * of each. The base owns the counter and the button that refuses everything, while a derived
 * window supplies the request for its list, the rows and the message behind that button. A row
 * copies the id of its team or player in SetItem and uses it for its own messages, so it keeps no
 * pointer to the data it was filled from.
 */
#pragma once
#include "features/arena/ArenaListWindow.h"
#include "ui/UIBaseItem.h"

// A forward declaration is enough for the Ref members below. Source files that call methods of the
// heads must include TeamHeads.h.
class UI_Team3v3TeamHead;
struct ArenaTeamReceiveData;
struct ArenaTeamReceiveQuestData;

// Base of the windows with requests that the player can accept or refuse. Shows their number and a button that refuses all.
class UI_TeamRequestsPanel : public UI_ArenaListPanel {
    FIELDS(UI_TeamRequestsPanel, UI_ArenaListPanel, mDelBtn, mReceiveDesc, mDelAllDesc, mReceiveNum)
public:
    using UI_ArenaListPanel::UI_ArenaListPanel;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

protected:
    // Pure virtual, because each kind of request is refused with a different message.
    virtual void ClickDelAll() = 0;
    // To be called by derived windows whenever their data has changed, with the current number of
    // entries. It is what makes the list ask for rows.
    void ShowRequests(std::size_t count);

private:
    Ref<Button> mDelBtn;
    Ref<Text> mReceiveDesc, mDelAllDesc, mReceiveNum;
};

// Teams that invite the player to join.
class UI_Team3v3InvitePanel : public UI_TeamRequestsPanel {
    FIELDS(UI_Team3v3InvitePanel, UI_TeamRequestsPanel)
public:
    UI_Team3v3InvitePanel();
    void OnRefreshData(const Args& data) override;
    // Overridden only for invitations, since this window loses its purpose once the player has a
    // team.
    void OnUpdate() override;

private:
    void QuestList() override;
    void ClickDelAll() override;
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;
};

// A team that invites the player.
class UI_Team3v3InviteItem : public UIBaseItem {
    FIELDS(UI_Team3v3InviteItem, UIBaseItem, mTeamHeads, mPowerLimit, mTeamName, mPower, mAgreeDesc, mDefuseDesc, mPowerLimitDesc,
           mHeadBtn, mAgreeBtn, mDefuseBtn)
    OPTIONAL_FIELDS(UI_Team3v3InviteItem, mTeamGid)
public:
    // Stays 0 until SetItem has filled the row.
    std::int64_t mTeamGid = 0;

    void SetItem(const ArenaTeamReceiveData& team);

    void Awake() override;

private:
    void OnClickHead();
    void OnAgree();
    void OnDefuse();

    // One head for each of the three team members, filled in the order of the team's data.
    std::array<Ref<UI_Team3v3TeamHead>, 3> mTeamHeads;
    Ref<Text> mPowerLimit, mTeamName, mPower, mAgreeDesc, mDefuseDesc, mPowerLimitDesc;
    Ref<Button> mHeadBtn, mAgreeBtn, mDefuseBtn;
};

// Players who apply to join the player's team.
class UI_Team3v3ReceiveQuestListPanel : public UI_TeamRequestsPanel {
    FIELDS(UI_Team3v3ReceiveQuestListPanel, UI_TeamRequestsPanel)
public:
    UI_Team3v3ReceiveQuestListPanel();
    void OnRefreshData(const Args& data) override;

private:
    void QuestList() override;
    void ClickDelAll() override;
    Ref<Component> OnGetItemByIndex(LoopList& list, int index) override;
};

// An applicant.
class UI_Team3v3ReceiveQuestListItem : public UIBaseItem {
    FIELDS(UI_Team3v3ReceiveQuestListItem, UIBaseItem, mTeamHead, mTeamName, mPower, mAgreeBtnDesc, mDefuseBtnDesc, mHeadBtn,
           mAgreeBtn, mDefuseBtn)
    OPTIONAL_FIELDS(UI_Team3v3ReceiveQuestListItem, mPlayerGid)
public:
    // Like the id in an invitation's row, 0 until SetItem runs.
    std::int64_t mPlayerGid = 0;

    void SetItem(const ArenaTeamReceiveQuestData& player);

    void Awake() override;

private:
    void OnClickHead();
    void OnAgree();
    void OnDefuse();

    Ref<UI_Team3v3TeamHead> mTeamHead;
    Ref<Text> mTeamName, mPower, mAgreeBtnDesc, mDefuseBtnDesc;
    Ref<Button> mHeadBtn, mAgreeBtn, mDefuseBtn;
};
