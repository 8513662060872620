/*
 * Turns the controls of a fight into changes of the game clock, the battle and a few icons. Awake
 * restores the saved speed; Start binds the buttons and fills the window from the battle report,
 * so BattleController must have its report and its Active instance by then. The speed is kept in
 * m_lv and reaches the clock through SetSpeed, which also ends the standstill of the camp page.
 * The camp bonuses read from the report feed both the icons and the hints shown while a button is
 * held.
 */
#include "battle/panel/UI_BattleUIPanel.h"

#include "battle/BattleController.h"
#include "battle/BattleReport.h"
#include "battle/hud/UI_GroupAdd.h"
#include "core/Global.h"
#include "core/PlayerPrefsKeys.h"
#include "core/SysDialog.h"
#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "hotpatch/Hotfix.h"
#include "platform/base/Format.h"
#include "platform/prefs/Prefs.h"
#include "platform/ui/Controls.h"
#include "ui/UISound.h"
#include "ui/input/UIEventTrigger.h"
#include "ui/tips/TopTips.h"

void UI_BattleUIPanel::Awake() {
    HOTFIX(Awake);
    // The key has to be set before SetLv, which saves the speed under it again. Without a saved
    // speed, 1 applies.
    _key = Utility::PlayerKey(PlayerPrefsKeys::speed);
    SetLv(Prefs::Int(_key, 1));
}

void UI_BattleUIPanel::Start() {
    HOTFIX(Start);
    BindButtons();
    m_RestraintDes->text = Global::GetString(1069);
    m_TitleText->text = Global::GetString(1068);
    m_RoundTitle->text = Global::GetString(1083);
    BattleController::Active->NumberOfRoundsChangedHander.Subscribe(this, &UI_BattleUIPanel::ShowRound);
    m_GroupAddObj->SetActive(false);
    m_CampRestraintObj->SetActive(false);
    ShowUI();
}

void UI_BattleUIPanel::BindButtons() {
    HOTFIX(BindButtons);
    Ref<UIEventTrigger> left = UIEventTrigger::Get(m_LeftBtn->node());
    // The lambdas read agid and dgid at the moment of the press, so it does not matter that ShowUI
    // fills them after the buttons are bound.
    left->onDown.Set(this, [this] { OnClickDown(agid); });
    left->onUp.Set(this, &UI_BattleUIPanel::OnClickUp);
    Ref<UIEventTrigger> right = UIEventTrigger::Get(m_RightBtn->node());
    right->onDown.Set(this, [this] { OnClickDown(dgid); });
    right->onUp.Set(this, &UI_BattleUIPanel::OnClickUp);
    m_CampBtn->onClick.Subscribe(this, &UI_BattleUIPanel::CampOnClick);
    m_CloseCampBtn->onClick.Subscribe(this, &UI_BattleUIPanel::CloseCampOnClick);
    m_SkipBtn->onClick.Subscribe(this, &UI_BattleUIPanel::SkipOnClick);
    m_SpeedBtn->onClick.Subscribe(this, &UI_BattleUIPanel::SpeedOnClick);
    m_SpeedBtn1->onClick.Subscribe(this, &UI_BattleUIPanel::SpeedOnClick);
}

void UI_BattleUIPanel::ShowUI() {
    HOTFIX(ShowUI);
    const JsonData& report = *BattleController::BattleReportJsonData;
    m_PetSlider->SetActive(report["formations"].Contains("apet"));
    m_PetSlider->interactable = false;
    bool noSkip = BattleController::FightType == FightType::INSTANCE || BattleController::FightType == FightType::TOWER;
    m_SpeedObj->SetActive(noSkip);
    m_SpeedSkipObj->SetActive(!noSkip);
    // A report without a result leaves both ids at −1, and so does a result without these entries.
    if (const JsonData* result = report.TryGetValue("result")) {
        agid = ValueOr(*result, "agid", -1);
        dgid = ValueOr(*result, "dgid", -1);
    }
    ShowGroupAdd(agid, m_LeftGroupAdd);
    ShowGroupAdd(dgid, m_RightGroupAdd);
}

// An id that has no row in the table hides the icon, which is how a side without a bonus is shown.
void UI_BattleUIPanel::ShowGroupAdd(int id, Ref<Image> icon) {
    HOTFIX(ShowGroupAdd, id, icon);
    auto row = TableWrapper<GroupAddData>::Instance->GetData(id);
    icon->SetActive(static_cast<bool>(row));
    if (row) SetImageSprite(icon, row->Icon, false);
}

void UI_BattleUIPanel::ShowRound(int round) {
    HOTFIX(ShowRound, round);
    m_RoundTitle->text = Global::GetString(1083) + " " + std::to_string(round);
}

void UI_BattleUIPanel::PlayRandomBGM() {
    HOTFIX(PlayRandomBGM);
    if (Ref<UISound> sound = node().Get<UISound>()) sound->PlaySound(-1);
}

// ---- Speed
void UI_BattleUIPanel::SetLv(int lv) {
    HOTFIX(SetLv, lv);
    m_lv = lv;
    SetSpeed();
    Prefs::SetInt(_key, lv);
    m_Speed->text = m_Speed1->text = "X" + std::to_string(lv);
}

void UI_BattleUIPanel::SetSpeed() {
    HOTFIX(SetSpeed);
    // With the default fields, level 1 gives 1.6 and any other level 3. The camp page changes
    // Clock::scale alone, so calling this again resumes at the selected speed.
    BattleController::PlaySpeed = m_lv == 1 ? baseSpeed1 : baseSpeed2;
    Clock::scale = BattleController::PlaySpeed;
}

void UI_BattleUIPanel::SpeedOnClick() {
    HOTFIX(SpeedOnClick);
    const PlayerData& player = Player();
    // Going back to 1 has no condition; for 2 either the VIP rank or the player's level is enough.
    // Otherwise the speed stays and a tip names both limits.
    if (m_lv != 1) SetLv(1);
    else if (player.m_vip >= GameConfigData::speedvip || player.m_level >= GameConfigData::speedlevel) SetLv(2);
    else TopTips::ShowTopTips(Format(Global::GetString(1084), GameConfigData::speedlevel, GameConfigData::speedvip));
}

// ---- The page about which camp beats which. It pauses the fight.
bool UI_BattleUIPanel::IsPaused() const {
    HOTFIX(IsPaused);
    return _pause;
}

void UI_BattleUIPanel::CampOnClick() {
    HOTFIX(CampOnClick);
    Clock::scale = 0;
    m_CampRestraintObj->SetActive(true);
    _pause = true;
}

void UI_BattleUIPanel::CloseCampOnClick() {
    HOTFIX(CloseCampOnClick);
    SetSpeed();
    m_CampRestraintObj->SetActive(false);
    _pause = false;
}

// ---- Skipping. The question disappears when the fight ends.
static constexpr int kSkipQuestion = 1067;

void UI_BattleUIPanel::SkipOnClick() {
    HOTFIX(SkipOnClick);
    SysDialog::ShowMsgBox2(kSkipQuestion, {this, &UI_BattleUIPanel::Skip}, {});
}

void UI_BattleUIPanel::Skip() {
    HOTFIX(Skip);
    // The answer comes some time after the question, and the battle may be gone by then.
    if (BattleController::Active) BattleController::Active->SkipBattle();
}

void UI_BattleUIPanel::OnDisable() {
    HOTFIX(OnDisable);
    SysDialog::CloseMsgBox(kSkipQuestion);
}

// ---- The camp bonus of a side, shown while its icon is pressed
void UI_BattleUIPanel::OnClickDown(int groupAddId) {
    HOTFIX(OnClickDown, groupAddId);
    if (!TableWrapper<GroupAddData>::Instance->GetData(groupAddId)) return TopTips::ShowTopTips(1070);  // "no camp bonus"
    m_GroupAddObj->SetActive(true);
    m_GroupAddObj->SetItem(groupAddId);
}

void UI_BattleUIPanel::OnClickUp() {
    HOTFIX(OnClickUp);
    m_GroupAddObj->SetActive(false);
}

// ---- The energy of the player's pet
// Fills the bar gradually. If the pet has used its energy, the bar starts from 0.
void UI_BattleUIPanel::RefreshPetMp(int mp) {
    HOTFIX(RefreshPetMp, mp);
    static constexpr float kFullEnergy = 100;
    static constexpr float kSeconds = 0.3F;
    // Energy above 100 counts as full. If the bar shows 0.9 and mp is 40, the target 0.4 is lower,
    // so the bar jumps to 0 and fills up to 0.4; with an mp of 95 it goes on from 0.9 to 0.95.
    float target = std::min(static_cast<float>(mp), kFullEnergy) / kFullEnergy;
    float from = target < m_PetSlider->Value() ? 0 : m_PetSlider->Value();
    // The old tween has to stop first, since two running at once would both write to the slider.
    m_fill.Kill();
    m_PetSlider->SetValue(from);
    m_fill =
        Tween::Number(this, from, target, kSeconds, [this](float value) { m_PetSlider->SetValue(value); }).Ease(Ease::Linear);
}
