/*
 * Fills a pop-up with a team's name, server, power and three line-ups. The texts and the captain's
 * id come with the window's arguments, whereas the line-ups are read from
 * Player().mTempTeamFormations, which must therefore be filled before the window opens. SetItems
 * decides what each place may show, and the item's SetItem draws it.
 */
#include "features/arena/team/TeamLineUpsWindow.h"

#include "data/PlayerData.h"
#include "features/arena/team/TeamArena.h"
#include "features/arena/team/TeamHeads.h"
#include "platform/ui/Button.h"
#include "ui/Captions.h"
#include "ui/cells/UI_Team3v3MemberHead.h"

void UI_Team3v3TeamContentPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mClose->onClick.Subscribe(this, &UI_Team3v3TeamContentPanel::CloseUIForm);
    mCloseBtn->onClick.Subscribe(this, &UI_Team3v3TeamContentPanel::CloseUIForm);
    SetCaptions({{mDesc, 5024}});
}

void UI_Team3v3TeamContentPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    const bool complete = data.size() >= 5 && data.GetInteger(0) == 1;
    // If arguments are missing or the first is not 1, the content stays hidden and the return
    // skips reading the others.
    mRoot->SetActive(complete);
    if (!complete) return;
    mTeamName->text = data.Get<std::string>(1).value_or("");
    mTeamServer->text = data.Get<std::string>(2).value_or("");
    mPower->text = std::to_string(data.GetInteger(3).value_or(0));
    mCaptainGid = data.GetInteger(4).value_or(0);
    SetItems();
}

void UI_Team3v3TeamContentPanel::SetItems() {
    HOTFIX(SetItems);
    const auto& lineUps = Player().mTempTeamFormations;
    for (std::size_t i = 0; i < mItems.size(); ++i) {
        ArenaTeamFormation lineUp = RecordOrDefault(lineUps, i);
        const bool known = lineUp.mPlayerTabId > 0;
        const bool isLast = i + 1 == mItems.size();
        const int position = static_cast<int>(i) + 1;
        const bool isCaptain = lineUp.mPlayerGid == mCaptainGid;
        // lineUp is a copy, so clearing its members here leaves the player's data as it is.
        if (!known) lineUp.mMemberIds.clear();
        // The last place is concealed only if its line-up is known: at i = 2 with mPlayerTabId 0
        // it is drawn empty instead.
        mItems[i]->SetItem(position, lineUp, isCaptain, known && isLast);
    }
}

void UI_Team3v3TeamContentItem::SetItem(int position, const ArenaTeamFormation& lineUp, bool isCaptain, bool hidden) {
    HOTFIX(SetItem, position, lineUp, isCaptain, hidden);
    mSort->text = std::to_string(position);
    mName->text = lineUp.mForamtionName;
    mCaptainHead->SetItemUI(lineUp.mPlayerTabId, lineUp.mPlayerLevel, isCaptain);
    mPetHead->SetPetHead(lineUp.mPetTabId, hidden);
    if (hidden) ConcealHeads(mMembers);
    else ShowHeads(mMembers, lineUp.mMemberIds, lineUp.mMemberLvs);
}
