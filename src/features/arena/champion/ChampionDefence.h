#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_ChampionArenaContentTeamItem;
class UI_Team3v3MemberHead;
class UI_Team3v3PetHead;
class UI_Team3v3TeamHead;

// Shows the defending teams of a player in the champions' arena. The third team is concealed.
class UI_ChampionArenaContentDetailPanel : public UIBaseForm {
    FIELDS(UI_ChampionArenaContentDetailPanel, UIBaseForm, mTeamName, mTeamServer, mPower, mDesc, mId, mGuidName, mClose,
           mCloseBtn, mPlayerHead, mItems, mRoot)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void SetItems();

    Ref<Text> mTeamName, mTeamServer, mPower, mDesc, mId, mGuidName;
    Ref<Button> mClose, mCloseBtn;
    Ref<UI_Team3v3TeamHead> mPlayerHead;
    std::array<Ref<UI_ChampionArenaContentTeamItem>, 3> mItems;
    Ref<Node> mRoot;
};

// One of the defending teams.
class UI_ChampionArenaContentTeamItem : public UIBaseItem {
    FIELDS(UI_ChampionArenaContentTeamItem, UIBaseItem, mMembers, mPetHead)
public:
    void SetItem(bool hidden, int petHeadId, std::vector<int> heroes, std::vector<int> levels);

private:
    std::array<Ref<UI_Team3v3MemberHead>, 6> mMembers;
    Ref<UI_Team3v3PetHead> mPetHead;
};
