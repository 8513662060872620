#pragma once
#include "ui/UIBaseItem.h"

struct GuildPlayerListData;
class UI_GuildMainPagePanel;
class UI_GuildManagerMemeberPanel;

std::string IdentityName(int identity);  // of a GuildIdentity; empty for any other value

// A member of the guild, with the time since the last login.
class GuildMemberCell : public UIBaseItem {
    FIELDS(GuildMemberCell, UIBaseItem, mHeadIcon, mFrameBk, mCamp, mLevel, mName, mTimeDesc, mType)
public:
    void SetItemData(const GuildPlayerListData& member);

protected:
    std::int64_t mGid = 0;
    int mMemberType = 0;

private:
    Ref<Image> mHeadIcon, mFrameBk, mCamp;
    Ref<Text> mLevel, mName, mTimeDesc, mType;
};

// A member on the guild's home page.
class UI_GuildMemberItem : public GuildMemberCell {
    FIELDS(UI_GuildMemberItem, GuildMemberCell, mBtn, mBtn2, mPanel)
public:
    void Awake() override;

private:
    void Click();

    Ref<Button> mBtn, mBtn2;
    Ref<UI_GuildMainPagePanel> mPanel;
};

// A member in the members' window.
class UI_GuildManagerMemberItem : public GuildMemberCell {
    FIELDS(UI_GuildManagerMemberItem, GuildMemberCell, mBtn, mPanel)
public:
    void Awake() override;

private:
    void Click();

    Ref<Button> mBtn;
    Ref<UI_GuildManagerMemeberPanel> mPanel;
};
