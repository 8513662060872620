#pragma once
#include "platform/ui/Text.h"
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_WonderfulActivityItemCell;

// The tab for one of the rewards for the day's payments.
class UI_DailyRechargeBtnItem : public UIBaseItem {
    FIELDS(UI_DailyRechargeBtnItem, UIBaseItem, mBtn, mSelectedIcon, mRedPoint, mTagName)
    OPTIONAL_FIELDS(UI_DailyRechargeBtnItem, mTag, mNormalColor, mSelectColor, mNormalEffect, mSelectEffect, mNormalEffectColor,
                    mSelectEffectColor)
public:
    Slot<int> OnClickBtn;

    void SetUI(int _tag, std::string _name, Slot<int> _click);
    void SetSelected(bool _selected);
    void SetRedPoint(bool _show);
    void ClickBtn();

    void Awake() override;

private:
    int mTag = 0;
    Ref<Button> mBtn;
    Ref<Node> mSelectedIcon, mRedPoint;
    Ref<AdvancedText> mTagName;

    // The look of the text while the tab is not selected and while it is.
    Color mNormalColor{1};
    Color mSelectColor{1};
    Color mNormalEffectColor{0, 0, 0, 1};
    Color mSelectEffectColor{0, 0, 0, 1};
    AdvancedText::Effect mNormalEffect{};
    AdvancedText::Effect mSelectEffect{};
};

// The window with the rewards for the amount paid today, each on a tab, and a big reward for payments on several days.
class UI_DailyRechargePanel : public UIBaseForm {
    FIELDS(UI_DailyRechargePanel, UIBaseForm, mTagBtns, mItems, mBigAwardItem, mBigAwardLvLabel, mPayNumLabel, mSliderNum,
           mBigAwardSlider, mTargetImg, m_GetBtn, m_GoBtn, m_HaveBtn, m_CloseBtn, m_GetEffectRoot, m_BigAwardEffectRoot,
           m_BigAwardEffect)
    OPTIONAL_FIELDS(UI_DailyRechargePanel, mSelectTag, mCanGetBigAward)
public:
    static inline Ref<UI_DailyRechargePanel> mInstance;

    void ClickTag(int tag);

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;
    void OnHiding() override;
    void OnReconnect() override;
    void OnAnimationComplete() override;

private:
    void UpdateTags();
    int FirstOpenTag() const;
    void UpdateAll();
    void UpdateAwards();
    void UpdateButton(int tag, int payNum, int needNum);
    void UpdateTarget();
    void UpdateBigAward();
    void ShowEffects(bool shown);
    void ClickBigAward(int itemId);
    void ClickGet();
    void ClickGo();
    void ClickClose();

    std::array<Ref<UI_DailyRechargeBtnItem>, 5> mTagBtns;
    std::array<Ref<UI_WonderfulActivityItemCell>, 5> mItems;
    Ref<UI_WonderfulActivityItemCell> mBigAwardItem;
    Ref<Text> mBigAwardLvLabel, mPayNumLabel, mSliderNum;
    Ref<Slider> mBigAwardSlider;
    Ref<Image> mTargetImg;
    Ref<Button> m_GetBtn, m_GoBtn, m_HaveBtn, m_CloseBtn;
    Ref<Node> m_GetEffectRoot, m_BigAwardEffectRoot, m_BigAwardEffect;
    int mSelectTag = 0;  // the selected tab; -1: none yet
    bool mCanGetBigAward = false;
};
