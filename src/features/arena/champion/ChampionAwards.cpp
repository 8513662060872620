#include "features/arena/champion/ChampionAwards.h"

#include "data/TableWrapper.h"
#include "data/tables/RewardTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"
#include "ui/cells/PlayerRow.h"
#include "ui/cells/UI_Team3v3Item.h"

static const auto& Table() { return *TableWrapper<PvpEndDropData>::Instance; }

void UI_ChampionArenaAwardPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    CloseBtn->onClick.Subscribe(this, &UI_ChampionArenaAwardPanel::CloseUIForm);
    SetCaptions({{mRuleDesc, 5454}, {mTitle, 5017}});
}
void UI_ChampionArenaAwardPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    constexpr int kChampions = 3;
    AwardTableKeys.clear();
    for (const PvpEndDropData& row : Table().GetDictionary())
        if (row.Type == kChampions) AwardTableKeys.push_back(row._id);
    std::ranges::sort(AwardTableKeys);
    mItemsRoot->SetActive(true);
    mLoopListView->Init(static_cast<int>(AwardTableKeys.size()), {this, &UI_ChampionArenaAwardPanel::GetAward});
}
Ref<Component> UI_ChampionArenaAwardPanel::GetAward(LoopList& list, int index) {
    HOTFIX(GetAward, list, index);
    auto row = list.NewRow<UI_ChampionArenaAwardItem>("ChampionArenaAwardItem");
    row->SetItem(*Table().GetData(AwardTableKeys.at(static_cast<std::size_t>(index))));
    return row;
}
void UI_ChampionArenaAwardItem::SetItem(const PvpEndDropData& band) {
    HOTFIX(SetItem, band);
    const std::string first = std::to_string(band.RankMin);
    ShowPlace(band.RankMin, mRank, {mRank1, mRank2, mRank3}, band.RankMin == band.RankMax ? first : first + "-" + std::to_string(band.RankMax));
    std::vector<int> ids, amounts;
    for (const auto& item : band.Item) ids.push_back(item.ItemId), amounts.push_back(item.Num);
    ShowRewards(mItems, ids, amounts);
}
