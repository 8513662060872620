#include "features/hero/HeroRecommendWindow.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"
#include "ui/cells/ItemStars.h"
#include "ui/cells/UI_RoleHeadItem.h"

void UI_HeroRecommendPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    CloseBtn->onClick.Subscribe(this, &UI_HeroRecommendPanel::CloseUIForm);
}

void UI_HeroRecommendPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    _AwardTableKeys.clear();
    for (const HeroRecommend& team : TableWrapper<HeroRecommend>::Instance->GetDictionary()) _AwardTableKeys.push_back(team._id);
    const int count = static_cast<int>(_AwardTableKeys.size());
    mLoopListView->Init(count, {this, &UI_HeroRecommendPanel::OnGetItemByIndex});
    mLoopListView->MoveTo(0);
}

Ref<Component> UI_HeroRecommendPanel::OnGetItemByIndex(LoopList& list, int index) {
    HOTFIX(OnGetItemByIndex, list, index);
    auto team = TableWrapper<HeroRecommend>::Instance->GetData(_AwardTableKeys.at(static_cast<std::size_t>(index)));
    auto row = list.NewRow<UI_HeroRecommendItem>("HeroRecommendItem");
    row->SetItem(*team);
    return row;
}

void UI_HeroRecommendItem::SetItem(const HeroRecommend& team) {
    HOTFIX(SetItem, team);
    mName->text = Global::GetString(team.Name);
    mDecs->text = Global::GetString(team.DES);
    const int heroes[] = {team.Hero1, team.Hero2, team.Hero3, team.Hero4, team.Hero5, team.Hero6};
    for (std::size_t i = 0; i < mItems.size(); ++i) mItems[i]->SetHeroHead(heroes[i], 0);
    ItemStars::ShowFirst(mStars, team.Star);
}
