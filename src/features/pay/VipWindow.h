#pragma once
#include "data/records/PayRecords.h"
#include "ui/UIBaseForm.h"

enum class ChargeCurPageState {
    Recharge,  // the shop items
    Describe  // the privileges
};

// The window with the items that are sold for money, and a page with the privileges of each VIP level. The argument 99 opens that
// page first.
class UI_VIPUpgradePanel : public UIBaseForm {
    FIELDS(UI_VIPUpgradePanel, UIBaseForm, m_VIPLoopListView, m_InfoLoopListView, m_CurrentVIPIcon, m_NextVIPIcon,
           mSelectedVipIcon, mBtnImage, m_SwitchButton, m_PrevLevelButton, m_NextLevelButton, mCloseBtn, m_UpgradeVIPNeedNum,
           m_CurrentVip, m_VipExpSliderNum, m_BuyDesc, m_ToDesc, m_BtnDesc, mTitleDesc, m_VIPShopObj, m_VIPPrivilegeObj,
           m_NextVipInfoObj, Slider)
    OPTIONAL_FIELDS(UI_VIPUpgradePanel, mVipIcons, mDescArray, mPayItems, mItemCount, mInfoCount, mCurVip, mNextVip,
                    mCurShowVipLevel, mCurPage)
public:
    static inline Ref<UI_VIPUpgradePanel> mInstance;

    void SetTotal();
    void SetPlayerInfo();
    void UpdateScrollData();
    void SetCurPage(ChargeCurPageState page);
    void SetCurShowVipLevel(int level);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;
    void OnReconnect() override;

private:
    void Refresh();
    void ShowGoods();
    void SwitchPage();
    void PrevLevel();
    void NextLevel();
    void ShowExp(int needed);
    void ShowVipIcon(Ref<Image> image, int level);
    void Buy(const PayGoodItemData& good);
    Ref<Component> GetGood(LoopList& list, int index);
    Ref<Component> GetPrivilege(LoopList& list, int index);

    Ref<LoopList> m_VIPLoopListView, m_InfoLoopListView;
    Ref<Image> m_CurrentVIPIcon, m_NextVIPIcon, mSelectedVipIcon, mBtnImage;
    Ref<Button> m_SwitchButton, m_PrevLevelButton, m_NextLevelButton, mCloseBtn;
    Ref<Text> m_UpgradeVIPNeedNum, m_CurrentVip, m_VipExpSliderNum, m_BuyDesc, m_ToDesc, m_BtnDesc, mTitleDesc;
    Ref<Node> m_VIPShopObj, m_VIPPrivilegeObj, m_NextVipInfoObj;
    Ref<::Slider> Slider;
    std::vector<Ref<Sprite>> mVipIcons;  // by level
    std::vector<int> mDescArray;  // text ids of the shown level's privileges
    std::vector<Shared<PayGoodItemData>> mPayItems;  // the shop items in the order of the list
    int mItemCount = 0;  // size of mPayItems
    int mInfoCount = 0;  // size of mDescArray
    int mCurVip = 0;  // the player's level
    int mNextVip = -1;  // the level after it; -1: there is none
    int mCurShowVipLevel = 1;  // the level whose privileges are shown
    ChargeCurPageState mCurPage{};
};
