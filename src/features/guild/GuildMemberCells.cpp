#include "features/guild/GuildMemberCells.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/PlayerData.h"
#include "features/guild/GuildHomeWindow.h"
#include "features/guild/GuildIdentity.h"
#include "features/guild/GuildMembersWindow.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/cells/PlayerRow.h"

std::string IdentityName(int identity) {
    switch (identity) {
        case kGuildLeader: return Global::TextOf(5324);
        case kGuildOfficer: return Global::TextOf(5323);
        case kGuildMember: return Global::TextOf(5322);
        default: return "";
    }
}

void GuildMemberCell::SetItemData(const GuildPlayerListData& member) {
    HOTFIX(SetItemData, member);
    constexpr int kOnline = -1;
    mGid = member.mGuild;
    mMemberType = member.mPlayerType;
    ShowPlayerHead(*this, member.mHeadTabId, {mHeadIcon, mFrameBk, mCamp});
    mName->text = member.mPlayerName;
    mLevel->text = std::to_string(member.mPlayerLevel);
    mType->text = IdentityName(member.mPlayerType);
    if (member.mLastLoginSecond == kOnline) mTimeDesc->text = Global::TextOf(5382);
    else mTimeDesc->text = Utility::CaculateTimeDelay(member.mLastLoginSecond);
}

void UI_GuildMemberItem::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_GuildMemberItem::Click);
    mBtn2->onClick.Subscribe(this, &UI_GuildMemberItem::Click);
}

void UI_GuildMemberItem::Click() {
    HOTFIX(Click);
    if (mGid != Player().m_gid) mPanel->SetMember(mGid);
}

void UI_GuildManagerMemberItem::Awake() {
    HOTFIX(Awake);
    mBtn->onClick.Subscribe(this, &UI_GuildManagerMemberItem::Click);
}

void UI_GuildManagerMemberItem::Click() {
    HOTFIX(Click);
    mPanel->SetMember(mGid, mMemberType);
}
