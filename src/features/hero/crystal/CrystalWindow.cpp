#include "features/hero/crystal/CrystalWindow.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "ui/UIManager.h"
#include "ui/cells/HeroAttributes.h"
#include "ui/cells/ItemStars.h"
#include "ui/refresh/RefreshCrystal.h"

static constexpr int kMagicDust = 12;  // item id

// ---- The window
void UI_HeroCrystalPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mUnKnownDesc->text = Show(5133);
    mAddGoldBtn->onClick.Subscribe(this, &UI_HeroCrystalPanel::OpenGold);
    mAddDiamondBtn->onClick.Subscribe(this, &UI_HeroCrystalPanel::OpenDiamond);
}

void UI_HeroCrystalPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    SetOwnerNum();
    if (data.empty()) return;
    mCrystalWin->mType = CrystalWinType(data.GetInteger(0).value_or(0));
    mRole = data.Get<Shared<S_Role>>(1).value_or(nullptr);
    mCrystalWin->OpenWin();
    OnDisplay();  // the hero may have a new record since the window began to load
}

void UI_HeroCrystalPanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    SetOwnerNum();
    switch (data.Get<RefreshCrystal>(0).value_or(RefreshCrystal{})) {
        case RefreshCrystal::Saved: return mCrystalWin->OpenWin();
        case RefreshCrystal::Conversion:
            return mCrystalWin->CrystalConvert(data.at(1).As<int>(), data.at(2).As<int>(), data.at(3).As<float>());
        case RefreshCrystal::LevelUp:  // possibly of a hero shown earlier
        case RefreshCrystal::Record: return OnReconnect();
        case RefreshCrystal::GoldTaken: return mRedPoint->SetActive(false);
    }
}

void UI_HeroCrystalPanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    SetOwnerNum();
}

void UI_HeroCrystalPanel::OnReconnect() {
    HOTFIX(OnReconnect);
    if (mRole && !Player().GetRole(mRole->m_guid)) return CloseWhenOnTop();
    OnDisplay();
}

void UI_HeroCrystalPanel::OnDisplay() {
    HOTFIX(OnDisplay);
    SetOwnerNum();
    auto record = mRole ? Player().GetRole(mRole->m_guid) : nullptr;
    if (!record) return;
    mRole = record;
    mCrystalWin->ShowRecord();
}

void UI_HeroCrystalPanel::SetOwnerNum() {
    HOTFIX(SetOwnerNum);
    const PlayerData& player = Player();
    m_OwnerGold->text = Global::SetCurrencyShow(player.m_gold);
    m_OwnerDiamond->text = Global::SetCurrencyShow(player.m_diamond);
    m_OwnerMagicDust->text = Global::SetCurrencyShow(player.GetItemCount(kMagicDust));
    const bool hasFreeGold = !player.m_GoldFingerInfo.empty() && player.m_GoldFingerInfo.front() == 0;
    mRedPoint->SetActive(hasFreeGold);
}

void UI_HeroCrystalPanel::OpenGold() {
    HOTFIX(OpenGold);
    UIManager::ShowUIForms(UIFormConst::GoldFingerPanel);
}

void UI_HeroCrystalPanel::OpenDiamond() {
    HOTFIX(OpenDiamond);
    UIManager::ShowUIForms(UIFormConst::VIP);
}

// ---- The content
void UI_CrystalWin::Awake() {
    HOTFIX(Awake);
    mLockAttrBtn->onClick.Subscribe(this, &UI_CrystalWin::ClickLockBtn);
    mCloseBtn->onClick.Subscribe(this, &UI_CrystalWin::CLoseWin);
    mUpBtn->onClick.Subscribe(this, &UI_CrystalWin::QuestUp);
    mSaveBtn->onClick.Subscribe(this, &UI_CrystalWin::SaveConvert);
    mSaveBtnDesc->text = Global::TextOf(5286);
}

static void SetX(const Ref<Node>& node, float x) { node->SetLocalPos({x, 0, 0}); }

void UI_CrystalWin::OpenWin() {
    HOTFIX(OpenWin);
    if (mPanel->mRole) SetCurCrystal(mPanel->mRole->m_crystalId);
    if (!mStoneData || mType == CrystalWinType::None) return;
    const bool levelUp = mType == CrystalWinType::LevelUp;
    mLevelUpObj->SetActive(levelUp);
    mLockAttrBtn->SetActive(levelUp);
    SetX(mOwnerGoldObj, levelUp ? -400 : -170);
    SetX(mOwnerDustObj, levelUp ? 400 : 170);
    m_TitleDesc->text = Global::TextOf(levelUp ? 5121 : 5131);
    m_BtnDesc->text = m_TitleDesc->text;
    mNeedDiamondNum->text = std::to_string(mStoneData->Cost);
    SetOffer(0);
    SetLockAttr(false);
    if (levelUp) ShowCosts(mStoneData->GoldNum1, mStoneData->UpNum1);
    else ShowCosts(mStoneData->GoldNum2, mStoneData->RefreshNum2);
}

void UI_CrystalWin::ShowRecord() {
    HOTFIX(ShowRecord);
    if (HasPendingOffer()) return;
    const bool isSameCrystal = mStoneData && mStoneData->ID == mPanel->mRole->m_crystalId;
    const bool wasLocked = _isLocked;
    OpenWin();  // unlocks the attribute
    if (isSameCrystal && wasLocked) SetLockAttr(true);
}

void UI_CrystalWin::ShowCosts(int gold, int dust) {
    HOTFIX(ShowCosts, gold, dust);
    m_NeedGold->text = Global::SetCurrencyShow(gold);
    m_NeedMagicDust->text = std::to_string(dust);
}

// ---- The current and the new crystal
void UI_CrystalWin::ShowCrystal(const Side& side, const GemStoneData& crystal) {
    HOTFIX(ShowCrystal, side, crystal);
    side.name->text = Format(Global::GetItemColorWithQuality(crystal.Quality), Global::TextOf(crystal.Name));
    SetImageSprite(side.icon, crystal.Icon, false);
    SetItemQuality(side.back, side.rim, crystal.Quality);
    ItemStars::ShowFirst(side.stars, crystal.Star);
}

void UI_CrystalWin::ShowNewCrystal(const GemStoneData& crystal) {
    HOTFIX(ShowNewCrystal, crystal);
    ShowCrystal({m_NewIcon, m_NewItemBack, m_NewItemRim, m_NewCrystalName, m_NewStars}, crystal);
}

std::string UI_CrystalWin::RandomAttrText() const {
    HOTFIX(RandomAttrText);
    auto hero = mPanel->mRole;
    return hero && hero->m_crystalAttrType > 0 ? AttrLine(hero->m_crystalAttrType, hero->m_crystalAttrVal) : "";
}

void UI_CrystalWin::SetCurCrystal(int id) {
    HOTFIX(SetCurCrystal, id);
    auto crystal = TableWrapper<GemStoneData>::Instance->GetData(id);
    if (!crystal) return;
    mStoneData = crystal;
    ShowCrystal({m_CurIcon, m_CurItemBack, m_CurItemRim, m_CurCrystalName, m_CurStars}, *crystal);
    std::string text;
    if (crystal->Attr1 > 0) text += AttrLine(crystal->AttePool1, crystal->Attr1);
    if (crystal->Attr2 > 0) text += AttrLine(crystal->AttePool2, crystal->Attr2);
    m_CurCrystalVattrDesc->text = text + RandomAttrText();
}

static std::string FixedAttrs(const GemStoneData& crystal) {
    std::string text;
    if (crystal.AttePool1 > 0) text += AttrLine(crystal.AttePool1, crystal.Attr1);
    if (crystal.AttePool2 > 0) text += AttrLine(crystal.AttePool2, crystal.Attr2);
    return text;
}

void UI_CrystalWin::SetNewCrystal(int id) {
    HOTFIX(SetNewCrystal, id);
    auto crystal = TableWrapper<GemStoneData>::Instance->GetData(id);
    if (!crystal) return;
    ShowNewCrystal(*crystal);
    m_NewCrystalVattrDesc->text = FixedAttrs(*crystal) + (_isLocked ? RandomAttrText() : "");
}

// ---- Levelling up
void UI_CrystalWin::SetLockAttr(bool locked) {
    HOTFIX(SetLockAttr, locked);
    _isLocked = locked;
    mLockedIcon->SetActive(locked);
    mUnLockIcon->SetActive(!locked);
    const bool showsNext = locked && mStoneData->NextId1 > 0;  // the next crystal can be shown
    mNewItemObj->SetActive(showsNext);
    mUnkownObj->SetActive(!showsNext);
    mNeedDiamondObj->SetActive(showsNext);
    SetX(m_BtnDesc->node(), showsNext ? 32 : 0);
    if (showsNext) SetNewCrystal(mStoneData->NextId1);
}

void UI_CrystalWin::ClickLockBtn() {
    HOTFIX(ClickLockBtn);
    EventSystem::IgnoreSecondTap();  // a double tap would unlock the attribute again, and the next level would replace it
    if (mStoneData) SetLockAttr(!_isLocked);
}

// ---- Converting
void UI_CrystalWin::SetOffer(int crystal) {
    HOTFIX(SetOffer, crystal);
    _newCrystalTabId = crystal;
    const bool offered = crystal > 0;
    mUnkownObj->SetActive(!offered);
    mNewItemObj->SetActive(offered);
    mSaveBtn->SetActive(offered);
    SetX(mUpBtn->node(), offered ? -150 : 0);
}

bool UI_CrystalWin::HasPendingOffer() const {
    HOTFIX(HasPendingOffer);
    const S_Role& hero = *mPanel->mRole;
    const bool worn =
        hero.m_crystalId == _newCrystalTabId && hero.m_crystalAttrType == AttrType && hero.m_crystalAttrVal == AttrVal;
    return _newCrystalTabId > 0 && !worn;
}

void UI_CrystalWin::CrystalConvert(int crystal, int attrType, float attrVal) {
    HOTFIX(CrystalConvert, crystal, attrType, attrVal);
    // Ignores a late response for another hero.
    if (mType != CrystalWinType::Convert || !mPanel->mRole || mPanel->mRole->m_guid != m_requestedHero) return;
    SetOffer(crystal);
    AttrType = attrType;
    AttrVal = attrVal;
    SetConvertCrystal(crystal);
}

void UI_CrystalWin::SetConvertCrystal(int id) {
    HOTFIX(SetConvertCrystal, id);
    m_NewCrystalVattrDesc->text.clear();
    auto crystal = TableWrapper<GemStoneData>::Instance->GetData(id);
    if (!crystal) return;
    ShowNewCrystal(*crystal);
    newCellTween.Kill();
    mNewCellRT->SetLocalScale(Vec3(0));
    newCellTween = Tween::Scale(mNewCellRT, 1, 0.2).Ease(Ease::InCubic).OnEnd([this] { ShowAttr(); });
}

void UI_CrystalWin::ShowAttr() {
    HOTFIX(ShowAttr);
    auto crystal = TableWrapper<GemStoneData>::Instance->GetData(_newCrystalTabId);
    if (crystal) m_NewCrystalVattrDesc->text = FixedAttrs(*crystal) + (AttrType > 0 ? AttrLine(AttrType, AttrVal) : "");
}

// ---- The player's actions
void UI_CrystalWin::QuestUp() {
    HOTFIX(QuestUp);
    // A second request could raise another level, without keeping the attribute that was locked for the first one.
    if (!mPanel->mRole || NetGameManager::HasPendingRequest(GAME_MSG_ID::HEROCRYSTUPEVEL)) return;
    const std::int64_t hero = mPanel->mRole->m_guid;
    if (mType == CrystalWinType::LevelUp)
        NetGameManager::sendmsg(GAME_MSG_ID::HEROCRYSTUPEVEL, {{"heroId", hero}, {"isLock", _isLocked ? 1 : 0}});
    if (mType != CrystalWinType::Convert) return;
    m_requestedHero = hero;
    NetGameManager::sendmsg(GAME_MSG_ID::HEROCRYSTCHANGE, {{"heroId", hero}});
}

void UI_CrystalWin::SaveConvert() {
    HOTFIX(SaveConvert);
    if (!mPanel->mRole || _newCrystalTabId < 1) return;
    if (NetGameManager::HasPendingRequest(GAME_MSG_ID::HEROCRYSTCHANGESURE)) return;  // the server would refuse a second request
    NetGameManager::sendmsg(GAME_MSG_ID::HEROCRYSTCHANGESURE,
                            {{"heroId", mPanel->mRole->m_guid}, {"crystalId", _newCrystalTabId}});
}

void UI_CrystalWin::CLoseWin() {
    HOTFIX(CLoseWin);
    mPanel->CloseUIForm();
}
