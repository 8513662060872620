#include "ui/tips/TipForGetAwards.h"

#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/cells/RewardCells.h"
#include "ui/cells/UI_RoleHeadItem.h"

void TipForGetAwards::OnAwake() {
    HOTFIX(OnAwake);
    if (!mInstance) mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseAwardBtn->onClick.Subscribe(this, &TipForGetAwards::CloseAwardWin);
    mGetAwardBtn->onClick.Subscribe(this, &TipForGetAwards::CloseAwardWin);
    mAwardDesc->text = Show(5419);
    mBtnDesc->text = Show(5420);
}

void TipForGetAwards::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (data.size() >= 2) SetAwardItems(data.at(0).As<std::vector<int>>(), data.at(1).As<std::vector<int>>());
}

void TipForGetAwards::SetAwardItems(std::vector<int> _ids, std::vector<int> _nums) {
    HOTFIX(SetAwardItems, _ids, _nums);
    ShowRewards(m_ItemCellList, _ids, _nums);
}

void TipForGetAwards::CloseAwardWin() {
    HOTFIX(CloseAwardWin);
    CloseUIForm();
}

// ---- Heroes
void TipForGetHeros::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseAwardBtn->onClick.Subscribe(this, &TipForGetHeros::CloseAwardWin);
    mGetAwardBtn->onClick.Subscribe(this, &TipForGetHeros::CloseAwardWin);
    mBtnDesc->text = Show(5420);
}

void TipForGetHeros::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    if (!data.empty()) SetAwardItems(data.at(0).As<std::vector<int>>());
}

void TipForGetHeros::SetAwardItems(std::vector<int> _ids) {
    HOTFIX(SetAwardItems, _ids);
    for (std::size_t i = 0; i < m_ItemCellList.size(); ++i) {
        const bool shown = i < _ids.size() && TableWrapper<HeroData>::Instance->GetData(_ids[i]);
        m_ItemCellList[i]->SetActive(shown);
        if (shown) m_ItemCellList[i]->SetHeroHead(_ids[i], 0);
    }
}

void TipForGetHeros::CloseAwardWin() {
    HOTFIX(CloseAwardWin);
    CloseUIForm();
}
