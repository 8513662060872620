#include "features/hero/HeroWindow.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/hero/AttributesPage.h"
#include "features/hero/CommentsPage.h"
#include "features/hero/GradeUpPage.h"
#include "net/NetGameManager.h"
#include "platform/scene/Scenes.h"
#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "platform/ui/Toggle.h"
#include "ui/UIManager.h"
#include "ui/UISound.h"
#include "ui/input/Tabs.h"
#include "ui/refresh/RefreshRole.h"
#include "ui/stage/UI3D.h"
#include "ui/tips/SkillTips.h"
#include "ui/tips/TopTips.h"

static HeroView ViewOf(int tab) {
    return std::array{HeroView::Attributes, HeroView::Equipment, HeroView::Star}.at(static_cast<std::size_t>(tab));
}

Shared<S_Role> UI_RolePanel::SelectedRole() {
    HOTFIX_STATIC(UI_RolePanel, SelectedRole);
    return m_Instance && m_Instance->IsActive() ? m_Instance->mSelectedRole() : nullptr;
}

// ---- Opening
void UI_RolePanel::OnAwake() {
    HOTFIX(OnAwake);
    m_Instance = this;
    BindButtons();
    BindTabs(std::array{m_HeroAttrToggle, m_HeroEquipToggle, m_HeroStarToggle}, {this, &UI_RolePanel::ClickTag});
    for (const auto& skill : node().Below<UI_SkillDelayPress>(true)) skill->mPop = mSkillInfo;
    for (const auto& material : node().Below<UI_ItemWithCamp>(true)) {
        material->OnChoose = {this, &UI_RolePanel::ChooseMaterial};
        OnUpdateSelectedCount.Subscribe(material, &UI_ItemWithCamp::UpdateItemCount);
    }
}

void UI_RolePanel::BindButtons() {
    HOTFIX(BindButtons);
    mCloseBtn->onClick.Subscribe(this, &UI_RolePanel::ClosePanel);
    mCommentBtn->onClick.Subscribe(this, &UI_RolePanel::ClickComment);
    mShareBtn->onClick.Subscribe(this, &UI_RolePanel::ClickShare);
    mHeroLockBtn->onClick.Subscribe(this, &UI_RolePanel::ClickRoleLockBtn);
    mFrontRoleBtn->onClick.Subscribe(this, &UI_RolePanel::GetFrontRole);
    mBehindRoleBtn->onClick.Subscribe(this, &UI_RolePanel::GetBehindRole);
}

void UI_RolePanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    mCurRoleWin = -1;
    if (!data.empty()) {
        mCurCampType = data.at(0).As<CampTypeEnum>();
        mResRoles = data.at(2).As<std::vector<Shared<S_Role>>>();
        Select(data.at(1).As<Shared<S_Role>>());
    }
    OpenPanel();
}

void UI_RolePanel::OpenPanel() {
    HOTFIX(OpenPanel);
    OnInitChildWin.Raise();
    Scenes::Active()->fog = false;
    m_BkObj->SetActive(true);
    if (!_role || IsGone()) return ClosePanel();
    CheckUpStarShow();
    SetMatNum();
    OpenAttrWin();
}

void UI_RolePanel::OpenAttrWin() {
    HOTFIX(OpenAttrWin);
    SelectTab(Attributes);
    SetChildWin(HeroView::Attributes);
}

void UI_RolePanel::ClosePanel() {
    HOTFIX(ClosePanel);
    m_fadingIn.reset();
    OnCloseChildWin.Raise();
    Scenes::Active()->fog = true;
    CloseWhenOnTop();
    if (m_BkObj) m_BkObj->SetActive(IsActive());  // empty if closing has destroyed the window
}

void UI_RolePanel::OnReconnect() {
    HOTFIX(OnReconnect);
    using enum UIFormConst;
    // Closes the tips, as their actions may already have been carried out.
    for (UIFormConst tip : {DetailsTips, CompareItemTip, ArtifactLevelUpTip}) UIManager::CloseUIForms(tip);
    OnDisplay();
}

void UI_RolePanel::OnDisplay() {  // a hidden window is not refreshed: loads the current record of the hero
    HOTFIX(OnDisplay);
    if (!_role) return;
    Player().mHeroWinRefresh = true;
    SetMatNum();
    SelectByGuid(RoleGuid());
    if (IsGone()) return ClosePanel();
    const int tab = std::max<int>(mCurRoleWin, Attributes);
    if (mHeroCommentWin->IsOpen()) RefreshWin(ViewOf(tab));  // keeps the comments open, with the player's text
    else SelectTab(tab);
}

// ---- The hero
bool UI_RolePanel::IsGone() const {  // the hero was decomposed or used as material
    HOTFIX(IsGone);
    return RoleGuid() != 0 && !Player().GetRole(RoleGuid());
}

int UI_RolePanel::mCurRoleIndex() const {
    HOTFIX(mCurRoleIndex);
    const auto found = std::ranges::find_if(mResRoles, [this](const Shared<S_Role>& hero) {
        return RoleGuid() != 0 ? hero->m_guid == RoleGuid() : hero->m_tabId == _role->m_tabId;
    });
    return found == mResRoles.end() ? -1 : static_cast<int>(found - mResRoles.begin());
}

void UI_RolePanel::Select(Shared<S_Role> hero) {
    HOTFIX(Select, hero);
    UI_HeroAttrWin::isLevelUp = 0;
    auto record = hero ? Player().GetRole(hero->m_guid) : nullptr;  // the list may hold an outdated record
    _role = record ? record : hero;
    mPendingHero = RoleGuid();
    if (_role) ShowHero(*_role);
}

void UI_RolePanel::SelectByGuid(std::int64_t guid) {
    HOTFIX(SelectByGuid, guid);
    if (auto hero = Player().GetRole(guid)) Select(hero);
}

// Switches to the hero that has replaced this one. Its record may arrive before or after the response that names it.
void UI_RolePanel::SwitchTo(std::int64_t guid) {
    HOTFIX(SwitchTo, guid);
    mPendingHero = guid;
    auto hero = Player().GetRole(guid);
    if (!hero) return;
    if (std::ranges::find(mResRoles, guid, &S_Role::m_guid) == mResRoles.end())
        std::ranges::replace_if(mResRoles, [this](const Shared<S_Role>& listed) { return listed->m_guid == RoleGuid(); }, hero);
    Select(hero);
}

bool UI_RolePanel::IsReplacementPending() const {
    HOTFIX(IsReplacementPending);
    return mPendingHero != RoleGuid() || NetGameManager::HasPendingRequest(GAME_MSG_ID::TENSTARREPLACE);
}

// Called when the hero's new values have arrived. A response may have arrived earlier and shown the old ones.
void UI_RolePanel::ApplyRecord() {
    HOTFIX(ApplyRecord);
    if (IsGone() && !IsReplacementPending()) return ClosePanel();
    auto record = Player().GetRole(RoleGuid());
    if (!record || mCurRoleWin < 0) return;
    const int oldTabId = m_shownTabId;
    _role = record;
    ShowHero(*_role);
    CheckUpStarShow();
    if (mCurRoleWin != Star || m_shownTabId != oldTabId) RefreshWin(ViewOf(mCurRoleWin));  // otherwise keeps the chosen materials
}

void UI_RolePanel::ShowHero(const S_Role& hero) {
    HOTFIX(ShowHero, hero);
    m_shownTabId = hero.m_tabId;
    const HeroData& kind = *hero.m_heroData;
    if (m_ui3D) m_ui3D->load(hero.m_tabId, true);
    SetRoleLockState(hero.m_lock > 0);
    SetCareer(kind.Job);
    mRoleName->text = Global::TextOf(kind.Name);
    SetCamp(kind.Group);
    SetHeroStarState(kind.MaxStar, 64, 40, 40, 24, 0, -16, {mStars.begin(), mStars.end()}, false);
    UpdateArrows();
}

void UI_RolePanel::UpdateArrows() {
    HOTFIX(UpdateArrows);
    const int index = mCurRoleIndex();
    const int last = static_cast<int>(mResRoles.size()) - 1;
    mFrontRoleBtn->SetActive(index > 0);
    mBehindRoleBtn->SetActive(index < last);
}

void UI_RolePanel::SetCareer(int job) {
    HOTFIX(SetCareer, job);
    SetJobIcon(mRoleCareer, job);
    mRoleCareerDesc->text = Global::GetCareerName(job);
}

void UI_RolePanel::SetCamp(int camp) {
    HOTFIX(SetCamp, camp);

    struct CampImages {
        int background;  // index in m_BgList; -1: none
        const char* icon;
    };

    // The first row is for unknown camps, the others are for camps 1 to 6.
    static constexpr CampImages kCampImages[] = {{-1, "shenjiang_renlei"},  {2, "shenjiang_renlei"}, {1, "shenjiang_yaomo"},
                                                 {3, "shenjiang_shenxian"}, {0, "shenjiang_fojia"},  {5, "shenjiang_zhengyi"},
                                                 {4, "shenjiang_xiee"}};
    const bool isKnown = camp >= 1 && camp < std::ssize(kCampImages);
    const CampImages& images = kCampImages[isKnown ? camp : 0];
    for (int i = 0; i < static_cast<int>(m_BgList.size()); ++i)
        m_BgList[static_cast<std::size_t>(i)]->SetActive(i == images.background);
    SetGroupCampt(mRoleCamp, images.icon);
}

void UI_RolePanel::SetRoleLockState(bool locked) {
    HOTFIX(SetRoleLockState, locked);
    mLockIcon->SetActive(locked);
    mUnLockIcon->SetActive(!locked);
}

void UI_RolePanel::SetMatNum() {
    HOTFIX(SetMatNum);
    constexpr int kLevelStone = 6;  // item id
    mOwnerGold->text = Global::SetCurrencyShow(Player().m_gold);
    mOwnerStone->text = Global::SetCurrencyShow(Player().GetItemCount(kLevelStone));
}

// ---- The previous and next hero of the list, skipping heroes that the player has lost since
void UI_RolePanel::GetFrontRole() {
    HOTFIX(GetFrontRole);
    GetRole(-1);
}

void UI_RolePanel::GetBehindRole() {
    HOTFIX(GetBehindRole);
    GetRole(1);
}

void UI_RolePanel::GetRole(int step) {
    HOTFIX(GetRole, step);
    if (IsGone()) return ClosePanel();
    std::erase_if(mResRoles, [](const Shared<S_Role>& hero) { return hero->m_guid != 0 && !Player().GetRole(hero->m_guid); });
    const int index = mCurRoleIndex() + step;
    if (index < 0 || index >= static_cast<int>(mResRoles.size())) return UpdateArrows();
    Select(mResRoles.at(static_cast<std::size_t>(index)));
    CheckUpStarShow();
    SelectTab(mCurRoleWin == Star && !CanStarUp() ? Attributes : mCurRoleWin);
}

// ---- The view. A tab fades in its page while the previous one fades out. Only then does OnClickTag tell all pages which view is
// shown, so that the others close. If an overlay is opened during the fade, the page below it is completed first.
bool UI_RolePanel::CanStarUp() const {
    HOTFIX(CanStarUp);
    return _role->m_roleGradLevel >= GameConfigData::RoleGradeMax;
}

void UI_RolePanel::CheckUpStarShow() {
    HOTFIX(CheckUpStarShow);
    const bool isOwned = RoleGuid() != 0;
    m_HeroAttrToggle->SetActive(isOwned);
    m_HeroEquipToggle->SetActive(isOwned);
    m_HeroStarToggle->SetActive(isOwned && _role->mRoleGradeMax() >= GameConfigData::RoleGradeMax);
    m_Obj4TrueRole->SetActive(isOwned);
}

void UI_RolePanel::SelectTab(int tab) {
    HOTFIX(SelectTab, tab);
    const Ref<Toggle> toggle =
        std::array{m_HeroAttrToggle, m_HeroEquipToggle, m_HeroStarToggle}.at(static_cast<std::size_t>(tab));
    if (toggle->On()) ClickTag(tab);  // already on, but for another hero
    else toggle->SetOn(true);  // calls ClickTag
}

void UI_RolePanel::ClickTag(int tab) {
    HOTFIX(ClickTag, tab);
    if (tab == Star && !CanStarUp()) {
        TopTips::ShowTopTips(5143);
        return SelectTab(Attributes);
    }
    for (auto& chosen : mSelectedGuidLists) chosen.clear();
    m_commentsRequested = false;
    RefreshWin(ViewOf(tab));
    FadeTo(tab);
}

void UI_RolePanel::FadeTo(int tab) {
    HOTFIX(FadeTo, tab);
    const Ref<GroupAlpha> contents[] = {m_HeroAttrCG, m_HeroEquipCG, m_HeroStarCG};
    const int last = std::exchange(mCurRoleWin, tab);
    if (last != tab && last >= 0) Tween::Fade(contents[last], 0, m_fWinDelayTime);
    for (const auto& page : contents) page->interactable = page == contents[tab];  // no taps on a page that fades out
    const HeroView view = ViewOf(tab);
    m_fadingIn = view;
    Tween::Fade(contents[tab], 1, m_fWinDelayTime).OnEnd([this, view] {
        if (m_fadingIn == view) SetChildWin(view);
    });
}

void UI_RolePanel::SetChildWin(HeroView view) {
    HOTFIX(SetChildWin, view);
    const std::optional<HeroView> fadingPage = std::exchange(m_fadingIn, std::nullopt);
    const bool isEndOfFade = fadingPage == view;
    if (!isEndOfFade) m_commentsRequested = false;  // the player has opened another view since
    if (fadingPage && !isEndOfFade) OnClickTag.Raise(*fadingPage);  // an overlay needs the page below it
    OnClickTag.Raise(view);
}

void UI_RolePanel::RefreshWin(HeroView view) {
    HOTFIX(RefreshWin, view);
    OnRefreshWin.Raise(view);
}

void UI_RolePanel::OpenRoleGradeUp() {
    HOTFIX(OpenRoleGradeUp);
    SetChildWin(HeroView::GradeUp);
}

// ---- Refreshing
void UI_RolePanel::OnRefreshData(const Args& data) {
    HOTFIX(OnRefreshData, data);
    SetMatNum();
    const auto part = data.Get<RefreshRole>(0);
    if (!part || !_role) return;
    const std::int64_t id = data.GetInteger(1).value_or(0);
    switch (*part) {
        case RefreshRole::LevelUp: return AfterLevelUp();
        case RefreshRole::Equipment: return RefreshWin(HeroView::Equipment);
        case RefreshRole::StarUp: return AfterStarUp(id, data.at(2).As<HeroView>());
        case RefreshRole::GradeUp: return AfterGradeUp(data.at(1).As<HeroView>(), data.GetInteger(2).value_or(RoleGuid()));
        case RefreshRole::Select: return SelectByGuid(id);
        case RefreshRole::Lock:
            if (id == RoleGuid()) SetRoleLockState(data.GetInteger(2).value_or(0) > 0);
            return;
        case RefreshRole::Replaced: return AfterReplacing(id);
        case RefreshRole::Record: return OnRecord(id);
        case RefreshRole::OpenComments: return OpenComments();
        case RefreshRole::Comments: return RefreshWin(HeroView::Comments);
        case RefreshRole::HeroLiked: return mHeroCommentWin->ShowHeroLikeFlowTips();
        case RefreshRole::CommentLiked: return mHeroCommentWin->ShowCommentLikeFlowTips(static_cast<int>(id));
        case RefreshRole::Refused: return mGradeUpWin->AllowRetry();
    }
}

void UI_RolePanel::OnRecord(std::int64_t guid) {
    HOTFIX(OnRecord, guid);
    if (guid == 0 || guid == RoleGuid()) return ApplyRecord();
    if (guid != mPendingHero) return;
    SwitchTo(guid);
    SelectTab(std::max<int>(mCurRoleWin, Attributes));
}

// Comments also arrive without a request, after the player's own comment. They then refresh the page, but do not open it.
void UI_RolePanel::OpenComments() {
    HOTFIX(OpenComments);
    const bool isRequested = std::exchange(m_commentsRequested, false);
    if (!isRequested && !mHeroCommentWin->IsOpen()) return;
    SetChildWin(HeroView::Comments);
    mSoundAwake->PlaySound(Succeeded);
}

void UI_RolePanel::OnInventoryChanged() {
    HOTFIX(OnInventoryChanged);
    SetMatNum();
    OnItemsChanged.Raise();
}

void UI_RolePanel::AfterLevelUp() {
    HOTFIX(AfterLevelUp);
    mSoundLevelUp->PlaySound(Succeeded);
    RefreshWin(HeroView::Attributes);
}

void UI_RolePanel::AfterGradeUp(HeroView view, std::int64_t guid) {
    HOTFIX(AfterGradeUp, view, guid);
    if (guid != RoleGuid()) return;  // another hero is shown by now
    if (mCurRoleWin != Attributes) SelectTab(Attributes);  // the player has changed the tab since
    mSoundGradeUp->PlaySound(Succeeded);
    RefreshWin(view);
    SetChildWin(HeroView::GradeUpDone);
    CheckUpStarShow();
}

void UI_RolePanel::AfterStarUp(std::int64_t guid, HeroView view) {
    HOTFIX(AfterStarUp, guid, view);
    SwitchTo(guid);  // first, as the success page shows the current hero
    CheckUpStarShow();
    if (mCurRoleWin != Star) SelectTab(Star);
    SetChildWin(HeroView::StarUpDone);
    mSoundAwake->PlaySound(Succeeded);
    RefreshWin(view);
}

void UI_RolePanel::AfterReplacing(std::int64_t guid) {
    HOTFIX(AfterReplacing, guid);
    mCurRoleWin = -1;
    Player().GetRolosCount(mCurCampType, enumRoleListSortType::Default, mResRoles);
    SwitchTo(guid);
    OpenPanel();
}

// ---- The player's actions
void UI_RolePanel::ClickRoleLockBtn() {
    HOTFIX(ClickRoleLockBtn);
    NetGameManager::sendmsg(GAME_MSG_ID::HEROLOCK, {{"heroId", RoleGuid()}, {"lock", 1 - _role->m_lock}});
}

void UI_RolePanel::ClickComment() {
    HOTFIX(ClickComment);
    Player().mCurShowHeroPlayerCommentData.CleanUp();
    m_commentsRequested = true;
    NetGameManager::sendmsg(GAME_MSG_ID::HEROCOMMENTTITLE, {{"heroTabId", _role->m_tabId}});
}

void UI_RolePanel::ClickShare() {
    HOTFIX(ClickShare);
    UIManager::ShowUIForms(UIFormConst::ChatShare, {RoleGuid()});
}

void UI_RolePanel::QuestRoleLevelUp(int upType) {
    HOTFIX(QuestRoleLevelUp, upType);
    NetGameManager::sendmsg(GAME_MSG_ID::HEROLEVELUP, {{"heroId", RoleGuid()}, {"type", upType}});
}

void UI_RolePanel::OpenAllAbleEquips(enumWearEquipPosType pos) {
    HOTFIX(OpenAllAbleEquips, pos);
    mFliterItems = GetItemsByEquipPos(pos);
    Utility::SortItems(mFliterItems);
    SetChildWin(HeroView::Chooser);
}

std::vector<Shared<S_Item>> UI_RolePanel::GetItemsByEquipPos(enumWearEquipPosType pos) const {
    HOTFIX(GetItemsByEquipPos, pos);
    std::vector<Shared<S_Item>> items;
    std::ranges::copy_if(Player().m_AllItems, std::back_inserter(items), [pos](const Shared<S_Item>& item) {
        return item->m_equipData && enumWearEquipPosType{item->m_equipData->Pos} == pos;
    });
    return items;
}

void UI_RolePanel::OpenArtifactLevelupWin() {
    HOTFIX(OpenArtifactLevelupWin);
    UIManager::ShowUIForms(UIFormConst::Artifact, {0, RoleGuid(), mSelectedItemTabId});
}

void UI_RolePanel::ChooseMaterial(int slot, HeroRequirement kind, std::int64_t needed) {
    HOTFIX(ChooseMaterial, slot, kind, needed);
    mItemFliterIndex = slot;
    SelectedStarFliter = kind;
    mItemNeedMax = needed;
    SetChildWin(HeroView::StarUpMaterials);
}

void UI_RolePanel::UpdateRoleAwakeMatItemCount(int slot, int count) {
    HOTFIX(UpdateRoleAwakeMatItemCount, slot, count);
    OnUpdateSelectedCount.Raise(slot, count);
}

// ---- Sounds for the buttons of the pages
void UI_RolePanel::PlayAwakeSound() {
    HOTFIX(PlayAwakeSound);
    mSoundAwake->PlaySound(Requested);
}

void UI_RolePanel::PlayGradeUpSound() {
    HOTFIX(PlayGradeUpSound);
    mSoundGradeUp->PlaySound(Requested);
}

void UI_RolePanel::PlayLevelUpSound() {
    HOTFIX(PlayLevelUpSound);
    mSoundLevelUp->PlaySound(Requested);
}

// ---- Labels of the window and its pages
void UI_RolePanel::Start() {
    HOTFIX(Start);
    const std::pair<const Ref<Text>&, int> labels[] = {{mTitle1, 5007},        {mTitle2, 5008},
                                                       {mTitle3, 5224},        {mTitle4, 5213},
                                                       {mTitle5, 5223},        {mTitle6, 5221},
                                                       {m_NoEquipDesc, 5055},  {m_GradeBtnDesc, 5213},
                                                       {m_UnlockDesc, 5220},   {mNoThisMatHeroDesc, 5225},
                                                       {mLevelUpDesc, 5214},   {mLevelUpDesc2, 5214},
                                                       {mLevelUpDesc3, 5214},  {mPowerDesc, 5215},
                                                       {mPowerDesc3, 5215},    {mHpDesc, 5216},
                                                       {mHpDesc2, 5216},       {mHpDesc3, 5216},
                                                       {mAtkDesc, 5217},       {mAtkDesc2, 5217},
                                                       {mAtkDesc3, 5217},      {mDefDesc, 5218},
                                                       {mDefDesc3, 5218},      {mChooseBtnDesc, 5226},
                                                       {mAttrUpDesc, 5230},    {mSkillUpDesc, 5231},
                                                       {mStarDesc, 5049},      {mPutOffAllDesc, 5125},
                                                       {mPutOnAllDesc, 5126},  {mAwakeBtnDesc, 5222},
                                                       {mAwakeTipMax, 5169},   {mUnlockNewSkillDesc, 5219},
                                                       {mReplaceBtnDesc, 5499}};
    for (const auto& [label, id] : labels)
        if (label) label->text = Show(id);
    if (mLevelDesc) mLevelDesc->text = "Lv:";
}
