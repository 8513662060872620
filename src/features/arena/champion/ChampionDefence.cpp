#include "features/arena/champion/ChampionDefence.h"

#include "data/PlayerData.h"
#include "platform/ui/Button.h"
#include "ui/Captions.h"
#include "ui/cells/UI_Team3v3MemberHead.h"
#include "ui/cells/UI_Team3v3TeamHead.h"

void UI_ChampionArenaContentDetailPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mClose->onClick.Subscribe(this, &UI_ChampionArenaContentDetailPanel::CloseUIForm);
    mCloseBtn->onClick.Subscribe(this, &UI_ChampionArenaContentDetailPanel::CloseUIForm);
    SetCaptions({{mDesc, 5024}});
}

void UI_ChampionArenaContentDetailPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    const ChampionArenaDetailInfo& champion = Player().mChampionArenaDetailInfo;
    mPlayerHead->SetItemUI(champion.mHeadTabId, champion.mLevel);
    mTeamName->text = champion.mPlayerName;
    mTeamServer->text = champion.mServerName;
    mPower->text = std::to_string(champion.mPower);
    mId->text = "ID " + std::to_string(champion.mPlayerGid);
    mGuidName->text.clear();
    SetItems();
    mRoot->SetActive(true);
}

void UI_ChampionArenaContentDetailPanel::SetItems() {
    HOTFIX(SetItems);
    const std::vector<ChampionTeamData>& teams = Player().mChampionArenaDetailInfo.mTeamDatas;
    constexpr std::size_t kConcealedTeam = 2;
    for (std::size_t i = 0; i < mItems.size(); ++i) {
        const ChampionTeamData team = i < teams.size() ? teams[i] : ChampionTeamData{};
        if (i == kConcealedTeam) mItems[i]->SetItem(true, 0, {}, {});
        else mItems[i]->SetItem(false, team.mPetTabId, team.mHeroHeadTabIds, team.mHeroLevels);
    }
}

void UI_ChampionArenaContentTeamItem::SetItem(bool hidden, int petHeadId, std::vector<int> heroes, std::vector<int> levels) {
    HOTFIX(SetItem, hidden, petHeadId, heroes, levels);
    mPetHead->SetPetHead(petHeadId, hidden);
    for (std::size_t i = 0; i < mMembers.size(); ++i) {
        const bool known = i < heroes.size() && i < levels.size();
        mMembers[i]->SetItemUI(known ? heroes[i] : 0, known ? levels[i] : 0, hidden);
    }
}
