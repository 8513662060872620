#pragma once
#include "ui/UIBaseForm.h"

class UI_RoleHeadItem;

// Lists rewards that the player has just received.
//
//     UIManager::ShowUIForms(UIFormConst::GetAwardItemTip, {ids, amounts});
class TipForGetAwards : public UIBaseForm {
    FIELDS(TipForGetAwards, UIBaseForm, m_ItemCellList, mAwardDesc, mBtnDesc, mCloseAwardBtn, mGetAwardBtn)
public:
    static inline Ref<TipForGetAwards> mInstance;

    void SetAwardItems(std::vector<int> _ids, std::vector<int> _nums);  // shows at most as many as there are cells

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void CloseAwardWin();

    std::array<Ref<UI_ItemCell>, 10> m_ItemCellList;
    Ref<Text> mAwardDesc, mBtnDesc;
    Ref<Button> mCloseAwardBtn, mGetAwardBtn;
};

// The same for heroes, given by their table ids.
class TipForGetHeros : public UIBaseForm {
    FIELDS(TipForGetHeros, UIBaseForm, m_ItemCellList, mAwardDesc, mBtnDesc, mCloseAwardBtn, mGetAwardBtn)
public:
    void SetAwardItems(std::vector<int> _ids);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void CloseAwardWin();

    std::array<Ref<UI_RoleHeadItem>, 10> m_ItemCellList;
    Ref<Text> mAwardDesc, mBtnDesc;
    Ref<Button> mCloseAwardBtn, mGetAwardBtn;
};
