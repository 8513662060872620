#pragma once
#include "data/records/HeroRecords.h"
#include "platform/motion/Tween.h"
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_CrystalWin;

enum class CrystalWinType { None, LevelUp, Convert };

// The crystal of a hero, and what the player has to improve it with. Arguments: what to do with it, the hero.
class UI_HeroCrystalPanel : public UIBaseForm {
    FIELDS(UI_HeroCrystalPanel, UIBaseForm, mCrystalWin, mUnKnownDesc, m_OwnerGold, m_OwnerDiamond, m_OwnerMagicDust, mAddGoldBtn,
           mAddDiamondBtn, mRedPoint)
public:
    Shared<S_Role> mRole;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnAmounts() override;
    void OnReconnect() override;
    void OnDisplay() override;

private:
    void SetOwnerNum();
    void OpenGold();
    void OpenDiamond();

    Ref<UI_CrystalWin> mCrystalWin;
    Ref<Text> mUnKnownDesc, m_OwnerGold, m_OwnerDiamond, m_OwnerMagicDust;
    Ref<Button> mAddGoldBtn, mAddDiamondBtn;
    Ref<Node> mRedPoint;  // free gold is waiting
};

// Its content: the crystal on the left, and on the right what it becomes. On its next level the random attribute changes unless
// the player pays to keep it; converted, another crystal is offered, which the player may take.
class UI_CrystalWin : public UIBaseItem {
    FIELDS(UI_CrystalWin, UIBaseItem, mPanel, mLevelUpObj, mOwnerGoldObj, mOwnerDustObj, mNewItemObj, mUnkownObj, mNeedDiamondObj,
           mNeedDiamondNum, m_NeedGold, m_NeedMagicDust, m_TitleDesc, m_BtnDesc, mSaveBtnDesc, mLockedIcon, mUnLockIcon,
           mCloseBtn, mUpBtn, mLockAttrBtn, mSaveBtn, m_CurIcon, m_CurItemBack, m_CurItemRim, m_CurCrystalName,
           m_CurCrystalVattrDesc, m_CurStars, m_NewIcon, m_NewItemBack, m_NewItemRim, m_NewCrystalName, m_NewCrystalVattrDesc,
           m_NewStars, mNewCellRT)
public:
    CrystalWinType mType{};

    void OpenWin();
    void ShowRecord();  // the hero's values have come anew; what the player has chosen stays
    void CrystalConvert(int crystal, int attrType, float attrVal);

    void Awake() override;

private:
    struct Side {
        const Ref<Image>&icon, &back, &rim;
        const Ref<Text>& name;
        std::span<const Ref<Image>> stars;
    };
    void SetCurCrystal(int id);
    void SetNewCrystal(int id);
    void ShowCrystal(const Side& side, const GemStoneData& crystal);
    void ShowNewCrystal(const GemStoneData& crystal);
    void ShowCosts(int gold, int dust);
    std::string OwnAttr() const;

    void SetLockAttr(bool locked);
    void SetOffer(int crystal);
    bool OfferStands() const;  // it was paid for, and the hero does not wear it yet
    void ShowAttr();

    void ClickLockBtn();
    void CLoseWin();
    void QuestUp();
    void SaveConvert();

    Ref<UI_HeroCrystalPanel> mPanel;
    Ref<Node> mLevelUpObj, mOwnerGoldObj, mOwnerDustObj;
    Ref<Node> mNewItemObj, mUnkownObj;  // what it becomes; a question mark in its place
    Ref<Node> mNeedDiamondObj;
    Ref<Text> mNeedDiamondNum, m_NeedGold, m_NeedMagicDust, m_TitleDesc, m_BtnDesc, mSaveBtnDesc;
    Ref<Image> mLockedIcon, mUnLockIcon;
    Ref<Button> mCloseBtn, mUpBtn, mLockAttrBtn, mSaveBtn;
    Ref<Image> m_CurIcon, m_CurItemBack, m_CurItemRim;
    Ref<Text> m_CurCrystalName, m_CurCrystalVattrDesc;
    std::array<Ref<Image>, 6> m_CurStars;
    Ref<Image> m_NewIcon, m_NewItemBack, m_NewItemRim;
    Ref<Text> m_NewCrystalName, m_NewCrystalVattrDesc;
    std::array<Ref<Image>, 6> m_NewStars;
    Ref<Node> mNewCellRT;  // springs up

    Ptr<const GemStoneData> mStoneData;  // the hero's
    bool _isLocked = false;  // its random attribute is kept
    int _newCrystalTabId = 0;  // the one offered; below 1: none
    int AttrType = 0;  // its random attribute
    float AttrVal = 0;
    std::int64_t m_asked = 0;  // for whom another crystal was asked last; the answer does not tell
    TweenRef newCellTween;
};
