#pragma once
#include "data/records/HeroRecords.h"
#include "platform/motion/Tween.h"
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

class UI_CrystalWin;

enum class CrystalWinType { None, LevelUp, Convert };

// The window that improves a hero's crystal. Arguments: a CrystalWinType, the hero.
class UI_HeroCrystalPanel : public UIBaseForm {
    FIELDS(UI_HeroCrystalPanel, UIBaseForm, mCrystalWin, mUnKnownDesc, m_OwnerGold, m_OwnerDiamond, m_OwnerMagicDust, mAddGoldBtn,
           mAddDiamondBtn, mRedPoint)
public:
    Shared<S_Role> mRole;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnInventoryChanged() override;
    void OnReconnect() override;
    void OnDisplay() override;

private:
    void SetOwnerNum();
    void OpenGold();
    void OpenDiamond();

    Ref<UI_CrystalWin> mCrystalWin;
    Ref<Text> mUnKnownDesc, m_OwnerGold, m_OwnerDiamond, m_OwnerMagicDust;
    Ref<Button> mAddGoldBtn, mAddDiamondBtn;
    Ref<Node> mRedPoint;  // free gold is available
};

// The window's content: the current crystal on the left, the new one on the right. The next level changes the crystal's random
// attribute, unless the player pays to keep it. A conversion offers another crystal, which the player may accept.
class UI_CrystalWin : public UIBaseItem {
    FIELDS(UI_CrystalWin, UIBaseItem, mPanel, mLevelUpObj, mOwnerGoldObj, mOwnerDustObj, mNewItemObj, mUnkownObj, mNeedDiamondObj,
           mNeedDiamondNum, m_NeedGold, m_NeedMagicDust, m_TitleDesc, m_BtnDesc, mSaveBtnDesc, mLockedIcon, mUnLockIcon,
           mCloseBtn, mUpBtn, mLockAttrBtn, mSaveBtn, m_CurIcon, m_CurItemBack, m_CurItemRim, m_CurCrystalName,
           m_CurCrystalVattrDesc, m_CurStars, m_NewIcon, m_NewItemBack, m_NewItemRim, m_NewCrystalName, m_NewCrystalVattrDesc,
           m_NewStars, mNewCellRT)
public:
    CrystalWinType mType{};

    void OpenWin();
    void ShowRecord();  // shows the hero's new values; no-op while the player has to decide about an offered crystal
    void CrystalConvert(int crystal, int attrType, float attrVal);

    void Awake() override;

private:
    struct Side {  // where a crystal is shown
        const Ref<Image>& icon;
        const Ref<Image>& back;
        const Ref<Image>& rim;
        const Ref<Text>& name;
        std::span<const Ref<Image>> stars;
    };

    void SetCurCrystal(int id);
    void SetNewCrystal(int id);
    void ShowCrystal(const Side& side, const GemStoneData& crystal);
    void ShowNewCrystal(const GemStoneData& crystal);
    void ShowCosts(int gold, int dust);
    std::string RandomAttrText() const;

    void SetLockAttr(bool locked);
    void SetOffer(int crystal);
    bool HasPendingOffer() const;  // a crystal is offered, and the hero does not wear it yet
    void SetConvertCrystal(int id);
    void ShowAttr();

    void ClickLockBtn();
    void CLoseWin();
    void QuestUp();
    void SaveConvert();

    Ref<UI_HeroCrystalPanel> mPanel;
    Ref<Node> mLevelUpObj, mOwnerGoldObj, mOwnerDustObj;
    Ref<Node> mNewItemObj;  // the new crystal
    Ref<Node> mUnkownObj;  // a question mark while the new crystal is unknown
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
    Ref<Node> mNewCellRT;  // grows when a crystal is offered

    Ptr<const GemStoneData> mStoneData;  // the current crystal
    bool _isLocked = false;  // the random attribute is kept
    int _newCrystalTabId = 0;  // the offered crystal; below 1: none
    int AttrType = 0;  // type of the offered crystal's random attribute
    float AttrVal = 0;  // value of this attribute
    std::int64_t m_requestedHero = 0;  // hero of the last conversion; the response does not name it
    TweenRef newCellTween;
};
