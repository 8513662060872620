/*
 * Fills the attributes page from the current hero and passes presses of its buttons to the hero
 * window. RefreshWin redraws level, power, grade, attributes and skills in turn. A level-up takes
 * a longer path: SendRoleLevelUp stores the old values, and a later refresh plays the gains
 * against them once isLevelUp names the same hero and its level has risen. m_shownPower and
 * ShowBattleInfoRoleId record what the power label last showed, so that SetShowInfo can tell a
 * change of power from a change of hero.
 */
#include "features/hero/AttributesPage.h"

#include "core/Global.h"
#include "core/TextOrDefault.h"
#include "data/TableWrapper.h"
#include "data/records/HeroRecords.h"
#include "features/hero/HeroWindow.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Text.h"
#include "ui/cells/HeroAttributes.h"
#include "ui/cells/ItemStars.h"
#include "ui/tips/SkillTips.h"
#include "ui/tips/TopTips.h"

STATIC_FIELDS(UI_HeroAttrWin, isLevelUp)

void UI_HeroAttrWin::Awake() {
    HOTFIX(Awake);
    HeroPage::Awake();
    m_LevelUpBtn->onClick.Subscribe(this, &UI_HeroAttrWin::SendRoleLevelUp);
    m_GradeUpBtn->onClick.Subscribe(this, &UI_HeroAttrWin::OpenRoleGradeUpWin);
    m_WarnBtn->onClick.Subscribe(this, &UI_HeroAttrWin::ShowAllAttrs);
    mAttrClose->onClick.Subscribe(this, &UI_HeroAttrWin::HideAllAttrs);
    m_LevelUpBtnDesc->text = Global::GetString(5121);
    // Built once, before the first refresh can need it: ShowLevelUpGains only restarts _tween.
    BuildGainAnimation();
    HideAllAttrs();
}

void UI_HeroAttrWin::CloseWin() {
    HOTFIX(CloseWin);
    HeroPage::CloseWin();
    // Otherwise the list would still be open the next time the page is shown.
    HideAllAttrs();
}

// ---- Refreshing
void UI_HeroAttrWin::RefreshWin(HeroView view) {
    HOTFIX(RefreshWin, view);
    auto hero = mCurRole();
    // A refresh meant for another view, or one without a hero, leaves the page as it was.
    if (view != HeroView::Attributes || !hero) return;
    if (hero->m_isMirror) ShowMirror(*hero);
    else SetRoleLevelUp(hero->m_roleLevel, hero->mRoleMaxLevel());
    ShowPower(*hero);
    // A mirror is drawn with its full grade, whatever its own m_roleGradLevel says.
    SetGrade(hero->m_isMirror ? hero->mRoleGradeMax() : hero->m_roleGradLevel);
    SetRoleAttr(*hero);
    SetSkillInfo(*hero);
}

void UI_HeroAttrWin::ShowMirror(const S_Role& hero) {
    HOTFIX(ShowMirror, hero);
    // The cap stands on both sides, for example "100" and "/100", with a full slider. The price
    // and both buttons are hidden, so a mirror cannot be raised from here.
    const std::string cap = std::to_string(hero.mRoleMaxLevel4Mirror());
    mRoleCurLevel->text = cap;
    mRoleMaxLevel->text = "/" + cap;
    mLevelSlider->SetValue(1);
    mLessMaxLvObj->SetActive(false);
    m_LevelUpBtn->SetActive(false);
    m_GradeUpBtn->SetActive(false);
}

void UI_HeroAttrWin::SetRoleLevelUp(int level, int cap) {
    HOTFIX(SetRoleLevelUp, level, cap);
    const S_Role& hero = *mCurRole();
    // All of these must agree: isLevelUp and the stored values name this hero, and the level has
    // risen. With level 9 stored, a refresh that still brings 9 plays nothing and leaves isLevelUp
    // set, so the refresh that brings 10 plays the gains.
    if (isLevelUp == hero.m_guid && m_oldValues.hero == hero.m_guid && m_oldValues.level < level) ShowLevelUpGains(hero);
    mRoleCurLevel->text = std::to_string(level);
    mRoleMaxLevel->text = "/" + std::to_string(cap);
    mToMatrix = false;
    const bool hasNextLevel = level < cap;
    // Level 30 of 40 gives 0.75. Without the casts, integer division would give 0 for every level
    // below the cap.
    mLevelSlider->SetValue(hasNextLevel ? static_cast<float>(level) / static_cast<float>(cap) : 1);
    mLessMaxLvObj->SetActive(hasNextLevel);
    m_LevelUpBtn->SetActive(hasNextLevel);
    m_GradeUpBtn->SetActive(false);
    // The price is stored under the level to be reached, so a hero at level 9 looks up row 10.
    if (hasNextLevel) ShowPrice(level + 1);
    else ShowNextStep(hero);
}

void UI_HeroAttrWin::ShowPrice(int level) {
    HOTFIX(ShowPrice, level);
    // A level without a row empties both labels, so no price of an earlier hero stays visible.
    auto price = TableWrapper<HeroExpData>::Instance->GetData(level);
    m_LevelUpNeedGold->text = price ? Global::SetCurrencyShow(price->Gold) : "";
    m_LevelUpNeedStone->text = price ? Global::SetCurrencyShow(price->ItemNum) : "";
}

// Returns whether there is a better version of the hero. Its id is the same except for the first digit, which is one higher.
static bool HasBetterVersion(int tabId) {
    int firstDigitPlace = 1;  // 1000 for 5001
    while (tabId / firstDigitPlace >= 10) firstDigitPlace *= 10;
    // For 5001 the loop stops at 1000, and this looks up 6001.
    return bool(TableWrapper<HeroData>::Instance->GetData(tabId + firstDigitPlace));
}

// For a hero at the highest level of its grade: shows the button for the next grade. After the last grade, the button remains for
// heroes that can gain more stars elsewhere. A press then shows a tip that they cannot be raised any further here.
void UI_HeroAttrWin::ShowNextStep(const S_Role& hero) {
    HOTFIX(ShowNextStep, hero);
    const bool hasGrade = hero.m_roleGradLevel < hero.mRoleGradeMax();
    const int stars = hero.m_heroData->MaxStar;
    // A remaining grade comes first. After that, a maximum of four stars is enough, while five
    // stars also need the better version in the table. OpenRoleGradeUpWin reads the result to
    // choose between the tip and the grade window.
    mToMatrix = !hasGrade && (stars == 4 || (stars == 5 && HasBetterVersion(hero.m_tabId)));
    m_GradeUpBtn->SetActive(hasGrade || mToMatrix);
}

// Identifies any hero. Heroes that do not belong to the player have no guid.
static std::int64_t IdOf(const S_Role& hero) { return hero.m_guid != 0 ? hero.m_guid : -hero.m_tabId; }

void UI_HeroAttrWin::SetShowInfo() {
    HOTFIX(SetShowInfo);
    auto hero = mCurRole();
    if (!hero) return;
    // Must be worked out before ShowPower overwrites both remembered values. If the label last
    // showed another hero, the difference would compare two heroes, so it counts as 0. From 1200
    // to 1350 the tip shows 150 as a rise.
    const int change = ShowBattleInfoRoleId == IdOf(*hero) ? hero->m_power - m_shownPower : 0;
    ShowPower(*hero);
    if (change != 0) TopTowerTips::ShowTopTips(std::to_string(std::abs(change)), change > 0);
}

void UI_HeroAttrWin::ShowPower(const S_Role& hero) {
    HOTFIX(ShowPower, hero);
    ShowBattleInfoRoleId = IdOf(hero);
    m_shownPower = hero.m_power;
    mRoleBattle->text = std::to_string(m_shownPower);
}

void UI_HeroAttrWin::SetRoleAttr(const S_Role& hero) {
    HOTFIX(SetRoleAttr, hero);
    // Without values the texts keep what they showed before.
    if (hero.m_attrVals.empty()) return;
    ListAttrs(hero, mRoleAttrDesc, mRoleAttrVal);
    const auto values = MainAttrs(hero);
    // Same order as MainAttrs: health, attack, armour, speed. A change in one needs the same
    // change in the other and in the names used by ShowLevelUpGains.
    const Ref<Text> texts[] = {mHpDesc, mAtkDesc, mDefDesc, mSpeedDesc};
    for (std::size_t i = 0; i < values.size(); ++i) texts[i]->text = std::to_string(values[i]);
}

void UI_HeroAttrWin::SetGrade(int grade) {
    HOTFIX(SetGrade, grade);
    // A grade above the hero's maximum counts as the maximum: 5 with a maximum of 4 is drawn as 4.
    ItemStars::ShowFirst(mGrades, std::min(grade, mCurRole()->mRoleGradeMax()));
}

void UI_HeroAttrWin::SetSkillInfo(const S_Role& hero) {
    HOTFIX(SetSkillInfo, hero);
    for (int i = 0; i < static_cast<int>(mSkillInfos.size()); ++i)
        mSkillInfos[static_cast<std::size_t>(i)]->ShowSkill(hero.m_heroData, i, hero.m_roleGradLevel);
}

// ---- The gains of a level. They are shown once both the response and the hero's new values have arrived.
void UI_HeroAttrWin::RememberValues(const S_Role& hero) {
    HOTFIX(RememberValues, hero);
    m_oldValues = {hero.m_guid, hero.m_roleLevel, hero.m_power, MainAttrs(hero)};
}

void UI_HeroAttrWin::ShowLevelUpGains(const S_Role& hero) {
    HOTFIX(ShowLevelUpGains, hero);
    // Cleared at once, so that the next refresh does not play the same gains again.
    isLevelUp = 0;
    // Goes back to the power at the time of the request, so that SetShowInfo reports the whole
    // gain even if the label has been refreshed since.
    m_shownPower = m_oldValues.power;
    SetShowInfo();
    const std::array names = {TextOrDefault(2099025, "生命  +"), TextOrDefault(2099026, "攻击  +"),
                              TextOrDefault(2099027, "护甲  +"), TextOrDefault(2099028, "速度  +")};
    const auto values = MainAttrs(hero);
    mRoleAddInfo->text.clear();
    // One line for each attribute: health that went from 500 to 530 adds the first name followed
    // by 30.
    for (std::size_t i = 0; i < values.size(); ++i)
        mRoleAddInfo->text += names[i] + std::to_string(values[i] - m_oldValues.attrs[i]) + "\n";
    RememberValues(hero);  // another level may already have been requested
    mLevelUpTx->SetActive(false);  // restarts the effect
    mLevelUpTx->SetActive(true);
    _tween.Restart();
}

void UI_HeroAttrWin::BuildGainAnimation() {
    HOTFIX(BuildGainAnimation);
    const Ref<Node> text = mRoleAddInfo->node();
    // Both heights are fixed from the resting position read here, so repeated plays do not climb
    // further and further.
    const float y = text->LocalPos().y;
    const Color shown{0.6F, 0.88F, 0.4F, 1}, gone{0.6F, 0.88F, 0.4F, 0};
    // Rises by 50 while taking on the visible colour, rests, then rises another 50 while fading
    // out: 1.2 seconds in all. It starts paused and is kept after its end, because the same
    // sequence is played for each level gained.
    _tween = Sequence(mRoleAddInfo)
                 .Then(Tween::LocalY(text, y + 50, 0.3))
                 .With(Tween::Color(mRoleAddInfo, shown, 0.3))
                 .Wait(0.6)
                 .Then(Tween::LocalY(text, y + 100, 0.3))
                 .With(Tween::Color(mRoleAddInfo, gone, 0.3))
                 .Call([this] { mRoleAddInfo->text.clear(); })
                 .Paused()
                 .Keep();
}

// ---- The player's actions
void UI_HeroAttrWin::SendRoleLevelUp() {
    HOTFIX(SendRoleLevelUp);
    // Stored before the request goes out, while the hero still has its old level and attributes.
    RememberValues(*mCurRole());
    mPanel->PlayLevelUpSound();
    mPanel->QuestRoleLevelUp(1);
}

void UI_HeroAttrWin::OpenRoleGradeUpWin() {
    HOTFIX(OpenRoleGradeUpWin);
    // Nothing is requested in this case; the button is only there to give the tip.
    if (mToMatrix) return TopTips::ShowTopTips(5485);
    mPanel->PlayGradeUpSound();
    mPanel->OpenRoleGradeUp();
}

void UI_HeroAttrWin::ShowAllAttrs() {
    HOTFIX(ShowAllAttrs);
    mAttrClose->SetActive(true);
}

void UI_HeroAttrWin::HideAllAttrs() {
    HOTFIX(HideAllAttrs);
    mAttrClose->SetActive(false);
}
