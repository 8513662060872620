#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_Team3V3CamptainHead;
class UI_Team3v3MemberHead;
class UI_Team3v3PetHead;
class UI_Team3v3TeamContentItem;
struct ArenaTeamFormation;

// Shows the line-ups of a team in the order in which they fight. The last one is concealed. The window's arguments are 1, the
// team's name, server and power, and the captain's id.
class UI_Team3v3TeamContentPanel : public UIBaseForm {
    FIELDS(UI_Team3v3TeamContentPanel, UIBaseForm, mTeamName, mTeamServer, mPower, mDesc, mClose, mCloseBtn, mItems, mRoot)
    OPTIONAL_FIELDS(UI_Team3v3TeamContentPanel, mCaptainGid)
public:
    std::int64_t mCaptainGid = 0;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void SetItems();

    Ref<Text> mTeamName, mTeamServer, mPower, mDesc;
    Ref<Button> mClose, mCloseBtn;
    std::array<Ref<UI_Team3v3TeamContentItem>, 3> mItems;
    Ref<Node> mRoot;
};

// A member's line-up.
class UI_Team3v3TeamContentItem : public UIBaseItem {
    FIELDS(UI_Team3v3TeamContentItem, UIBaseItem, mMembers, mPetHead, mCaptainHead, mSort, mName)
public:
    void SetItem(int position, const ArenaTeamFormation& lineUp, bool isCaptain, bool hidden);

private:
    std::array<Ref<UI_Team3v3MemberHead>, 6> mMembers;
    Ref<UI_Team3v3PetHead> mPetHead;
    Ref<UI_Team3V3CamptainHead> mCaptainHead;
    Ref<Text> mSort, mName;
};
