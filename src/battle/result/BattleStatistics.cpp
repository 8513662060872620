/*
 * Turns the report of the last fight into bars for the heroes and pets of both sides. Init reads
 * the report into the player's FightResult once; after that the toggles only choose which of the
 * stored values is drawn. The state of m_cureTog makes that choice in each method, so it has to be
 * right before ShowDamageCountUI runs. All bars of one drawing share the maximum that FindMaximum
 * returns.
 */
#include "battle/result/BattleStatistics.h"

#include "battle/BattleController.h"
#include "battle/BattleReport.h"
#include "core/Global.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "hotpatch/Hotfix.h"
#include "platform/ui/Controls.h"
#include "ui/cells/UI_RoleHeadItem.h"

void UI_BattleStatistics::Awake() {
    HOTFIX(Awake);
    m_attack->text = Global::GetString(1248);
    m_defense->text = Global::GetString(1249);
    m_damage->text = Global::GetString(1250);
    m_cure->text = Global::GetString(1251);
    m_damageTog->onChange.Subscribe(this, &UI_BattleStatistics::ClickTogEvent);
    m_cureTog->onChange.Subscribe(this, &UI_BattleStatistics::ClickTogEvent);
}

void UI_BattleStatistics::Init() {
    HOTFIX(Init);
    // Guarded, so that a malformed report doesn't keep the rows below from being drawn.
    Guarded([&] { GetResultData(); });
    // Healing goes off first: if SetOn(true) calls ClickTogEvent, the drawing already finds
    // m_cureTog off and uses damage.
    m_cureTog->SetOn(false);
    m_damageTog->SetOn(true);
    // Called explicitly, as a toggle that was already on may report no change.
    ShowDamageCountUI();
}

void UI_BattleStatistics::ClickTogEvent(bool on) {
    HOTFIX(ClickTogEvent, on);
    // A switch concerns two toggles, one going off and one going on. Reacting to the second alone
    // avoids filling the rows twice.
    if (on) ShowDamageCountUI();
}

// ---- Reading the report
static void ReadSide(const JsonData& rows, std::vector<formationInfo>& to) {
    for (const JsonData& row : rows) to.push_back(BattleReport::ReadStatistics(row));
}

static bool ReadPet(const JsonData& stat, const char* key, petInfo& to) {
    const JsonData* pet = stat.TryGetValue(key);
    // Without the key, `to` keeps its previous content. The returned flag therefore decides
    // whether the pet may be used.
    if (pet) to = BattleReport::ReadPetStatistics(*pet);
    return pet != nullptr;
}

void UI_BattleStatistics::GetResultData() {
    HOTFIX(GetResultData);
    // Without a report, the lists and pet flags stay as they are.
    if (!BattleController::BattleReportJsonData) return;
    FightResult& result = Player().m_FightResult;
    result.ourArmiesList.clear();  // in case the report lacks some values
    result.enemiesList.clear();
    // Reset before the JSON is read, so a failure halfway can't show the pets of an earlier fight.
    _ourArmiesPet = _enemiesPet = false;
    const JsonData& stat = (*BattleController::BattleReportJsonData)["result"]["stat"];
    ReadSide(stat["ourArmies"], result.ourArmiesList);
    ReadSide(stat["enemies"], result.enemiesList);
    _ourArmiesPet = ReadPet(stat, "apet", result.ourArmiesPet);
    _enemiesPet = ReadPet(stat, "dpet", result.enemiesPet);
}

// ---- Rows. Both sides use the same scale.
void UI_BattleStatistics::ShowDamageCountUI() {
    HOTFIX(ShowDamageCountUI);
    const FightResult& result = Player().m_FightResult;
    int maxValue = FindMaximum();
    ShowSide(result.ourArmiesList, m_AllyDamagesList, maxValue);
    ShowSide(result.enemiesList, m_EnemyDamagesList, maxValue);
    ShowPet(m_PetAllyDamages, _ourArmiesPet, result.ourArmiesPet, maxValue);
    ShowPet(m_PetEnemyDamages, _enemiesPet, result.enemiesPet, maxValue);
}

void UI_BattleStatistics::ShowPet(Ref<UI_BattlePetItem> row, bool hasPet, const petInfo& pet, int maxValue) {
    HOTFIX(ShowPet, row, hasPet, pet, maxValue);
    row->SetActive(hasPet);
    if (hasPet) row->Init(pet.id, m_cureTog->On() ? pet.cure : pet.damage, maxValue);
}

int UI_BattleStatistics::FindMaximum() const {
    HOTFIX(FindMaximum);
    const FightResult& result = Player().m_FightResult;
    // Pointers to members let the code below serve damage and healing alike.
    auto heroValue = m_cureTog->On() ? &formationInfo::cure : &formationInfo::damage;
    auto petValue = m_cureTog->On() ? &petInfo::cure : &petInfo::damage;
    int maximum = 0;
    // A pet counts only if its flag is set. Otherwise a value from an earlier fight could shrink
    // all bars.
    if (_ourArmiesPet) maximum = std::max(maximum, result.ourArmiesPet.*petValue);
    if (_enemiesPet) maximum = std::max(maximum, result.enemiesPet.*petValue);
    for (const auto* side : {&result.ourArmiesList, &result.enemiesList})
        for (const formationInfo& hero : *side) maximum = std::max(maximum, hero.*heroValue);
    return maximum;
}

void UI_BattleStatistics::ShowSide(const std::vector<formationInfo>& heroes, Rows& rows, int maxValue) {
    HOTFIX(ShowSide, heroes, rows, maxValue);
    for (std::size_t i = 0; i < rows.size(); ++i) {
        // With 4 heroes, rows 0 to 3 are shown and rows 4 and 5 hidden. Heroes beyond the number
        // of rows are not drawn.
        rows[i]->SetActive(i < heroes.size());
        if (i >= heroes.size()) continue;
        const formationInfo& hero = heroes[i];
        rows[i]->Init(hero.actor, hero.star, m_cureTog->On() ? hero.cure : hero.damage, maxValue);
    }
}

void UI_BattleHeroItem::Init(int heroId, int star, int value, int maxValue) {
    HOTFIX(Init, heroId, star, value, maxValue);
    m_RoleHeadItem->SetHeroHead(heroId, star);
    SetBar(value, maxValue);
}

void UI_BattleBarItem::SetBar(int value, int maxValue) {
    HOTFIX(SetBar, value, maxValue);
    Slider->interactable = false;
    // Converted before dividing, since integers would give 0 for all values below the maximum: 300
    // of 1200 fills 0.25 of the bar. If nobody has a value, the maximum is 0 and the bar stays
    // empty instead of dividing by zero.
    Slider->SetValue(maxValue > 0 ? static_cast<float>(value) / static_cast<float>(maxValue) : 0);
    m_Value->text = std::to_string(value);
}

void UI_BattlePetItem::Init(int petId, int value, int maxValue) {
    HOTFIX(Init, petId, value, maxValue);
    // A pet that the table doesn't know keeps the icon of its row but still gets its value.
    if (auto pet = TableWrapper<PetBaseData>::Instance->GetData(petId)) SetImageSprite(m_PetIcon, pet->PetCard2, false);
    SetBar(value, maxValue);
}
