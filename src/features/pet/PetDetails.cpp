/*
 * Fills the page for one pet by combining the player's own record of it with the table row of the
 * same id. m_CurrentPetTabId and m_SkillIndex select what is shown, and the pet is looked up again
 * on each refresh instead of being kept. ShowPetInfo redraws the page and sums the bonuses before
 * it prints them; ShowUpIn wraps it to compare the sums before and after. The upgrade buttons send
 * requests or open another page without changing the pet, so new values appear with a later
 * refresh.
 */
#include "features/pet/PetDetails.h"

#include "core/GameManager.h"
#include "core/Global.h"
#include "data/GameConfigData.h"
#include "data/Pets.h"
#include "data/PlayerData.h"
#include "data/TableWrapper.h"
#include "data/texts/EquipTexts.h"
#include "features/pet/PetMessages.h"
#include "features/pet/PetSkills.h"
#include "features/pet/PetWindow.h"
#include "net/NetGameManager.h"
#include "platform/base/Format.h"
#include "platform/ui/Controls.h"
#include "ui/Captions.h"
#include "ui/boxes/MsgBox.h"
#include "ui/input/Tabs.h"
#include "ui/refresh/RefreshPet.h"
#include "ui/stage/UI3D.h"

static Ptr<const PetBaseData> PetRow(int pet) { return TableWrapper<PetBaseData>::Instance->GetData(pet); }

// Returns the row for a level of a skill. The rows of all levels follow each other, beginning with level 1.
static Ptr<const PetSkillData> SkillRow(const PetBaseData& kind, int skill, int level) {
    // With a first row of 201, level 3 is row 203. Level 0 would be row 200, just before the
    // skill's own rows, so SumBonuses discards that level.
    const int firstRow = ElementAt(kind.SkillId, skill).value_or(0);
    return TableWrapper<PetSkillData>::Instance->GetData(firstRow + level - 1);
}

// ---- Opening
void UI_PetDetails::Awake() {
    HOTFIX(Awake);
    SetCaptions({{m_Title, 1184},
                 {m_Title1, 1185},
                 {m_GradeUpText, 5371},
                 {m_SkillGradeUpText, 5371},
                 {m_AdvanceText, 1179},
                 {m_RebornText, 1178}});
    // The order matches the numbers that ShowTab tests: 0 for the attributes, 1 for the skills.
    BindTabs(std::array{mPetAttrTog, mPetSkillTog}, {this, &UI_PetDetails::ShowTab});
    m_PetGradeUpBtn->onClick.Subscribe(this, &UI_PetDetails::SendLevelUp);
    m_AdvanceBtn->onClick.Subscribe(this, &UI_PetDetails::ClickAdvance);
    m_PetRebornBtn->onClick.Subscribe(this, &UI_PetDetails::ClickReborn);
    m_SkillGradeUpBtn->onClick.Subscribe(this, &UI_PetDetails::SendSkillLevelUp);
    for (const Ref<UI_PetSkillPress>& skill : mSkillInfos) skill->OnClick = {this, &UI_PetDetails::OnClick};
    ShowUpInfo->text.clear();
    // Stored before any animation has moved the text, because ShowFloatingText measures its
    // positions from here.
    m_initialY = ShowUpInfo->node().LocalPos().y;
}

void UI_PetDetails::Open(int pet) {
    HOTFIX(Open, pet);
    // Set first, since the methods below find the pet through this id.
    m_CurrentPetTabId = pet;
    mPetAttrTog->SetOn(true);
    // Called directly, so the first page is shown whether or not SetOn reports a change.
    ShowTab(0);
    ShowPetInfo();
    // Replaces the selection left by the previous pet. ShowPetInfo has drawn the cost for the old
    // index, and this draws it again for the first skill.
    OnClick(0);
}

void UI_PetDetails::ShowTab(int tab) {
    HOTFIX(ShowTab, tab);
    m_PetAttrObj->SetActive(tab == 0);
    m_PetSkillObj->SetActive(tab == 1);
}

// ---- Refreshing
void UI_PetDetails::ShowPetInfo() {
    HOTFIX(ShowPetInfo);
    Shared<Petinfo> pet = FindPet(m_CurrentPetTabId);
    auto kind = PetRow(m_CurrentPetTabId);
    if (!pet || !kind) return;
    m_Name->text = Global::TextOf(kind->Name);
    ShowLevel(*pet);
    m_BattleSkill->ShowSkill(*kind, pet->mLevel);
    ShowSkills(*pet, *kind);
    SumBonuses(*pet, *kind);
    ShowBonuses();
    ShowSkillCost();
    mPanel->m_ui3D->load("Assets/" + kind->Prefab + ".prefab", false);
}

void UI_PetDetails::ShowLevel(const Petinfo& pet) {
    HOTFIX(ShowLevel, pet);
    auto row = TableWrapper<PetData>::Instance->GetData(PetLevelId(pet));
    // Grades begin with 1 and the list with 0: for caps of {20, 40, 60, 80}, grade 2 has the cap
    // 40. A grade outside the list has no cap.
    const std::optional<int> cap = ElementAt(GameConfigData::petlevel, pet.mgradeLevel - 1);  // the highest level of this grade
    const bool isAtCap = cap && pet.mLevel >= *cap;
    // This gives three states. Below the cap the pet can level up; at the cap it can advance, as
    // long as its grade is below kMaxGrade; at the cap of the last grade both buttons and the cost
    // are hidden.
    const bool canAdvance = isAtCap && pet.mgradeLevel < kMaxGrade;
    m_Level->text = std::to_string(pet.mLevel) + (cap ? "/" + std::to_string(*cap) : "");
    // Level 10 of 40 gives 0.25. Without a cap the bar is full, and the empty optional is not
    // read.
    mLevelSlider->SetValue(isAtCap || !cap ? 1 : static_cast<float>(pet.mLevel) / static_cast<float>(*cap));
    m_PetGradeUpCostObj->SetActive(row && (!isAtCap || canAdvance));
    m_PetGradeUpBtn->SetActive(!isAtCap);
    m_AdvanceBtn->SetActive(canAdvance);
    if (!canAdvance) mPanel->HideAdvance();  // the pet has advanced, even if the response was lost
    if (row) {
        m_Cost1->text = Global::SetCurrencyShow(row->Num1);
        m_Cost2->text = std::to_string(row->Num2);
    }
    // Grade 2 enables the marks 0 and 1.
    for (int i = 0; i < kMaxGrade; ++i) m_Advance[static_cast<std::size_t>(i)]->SetEnabled(i < pet.mgradeLevel);
}

void UI_PetDetails::ShowSkills(const Petinfo& pet, const PetBaseData& kind) {
    HOTFIX(ShowSkills, pet, kind);
    for (int i = 0; i < kMaxGrade; ++i) {
        const int level = ElementAt(pet.mSkillLevel, i).value_or(0);
        UI_PetSkillPress& shown = *mSkillInfos[static_cast<std::size_t>(i)];
        shown.ShowPetSkill(kind, i, level, pet.mgradeLevel);
        // Must follow ShowPetSkill, which writes the level as a number that this replaces.
        if (level >= GameConfigData::petskill) shown.ShowMaxLevel();
    }
}

void UI_PetDetails::SumBonuses(const Petinfo& pet, const PetBaseData& kind) {
    HOTFIX(SumBonuses, pet, kind);
    m_ArtAttrdata.clear();
    for (int i = 0; i < kMaxGrade; ++i) {
        const int level = ElementAt(pet.mSkillLevel, i).value_or(0);
        auto skill = SkillRow(kind, i, level);
        // The level is tested as well as the row, because level 0 may hit a row that belongs to
        // something else.
        if (level < 1 || !skill) continue;
        for (const PetSkillData::ArtAttrData& bonus : skill->ArtAttr) {
            if (bonus.ArtAttr <= 0) continue;
            // Keeps one entry for each kind of bonus: 5 from one skill and 7 from another become
            // 12. The text id comes from the first skill that has the bonus.
            auto same = std::ranges::find(m_ArtAttrdata, bonus.ArtAttr, &PetSkillData::ArtAttrData::ArtAttr);
            if (same == m_ArtAttrdata.end()) m_ArtAttrdata.push_back(bonus);
            else same->ArtAttrNum += bonus.ArtAttrNum;
        }
    }
}

static std::string Amount(const PetSkillData::ArtAttrData& bonus) { return AttrValueText(bonus.ArtAttr, bonus.ArtAttrNum); }

void UI_PetDetails::ShowBonuses() {
    HOTFIX(ShowBonuses);
    mArtName->text.clear();
    mArtAttr->text.clear();
    for (const PetSkillData::ArtAttrData& bonus : m_ArtAttrdata) {
        mArtName->text += Global::TextOf(bonus.ArtAttrDes) + "\n";
        mArtAttr->text += "+" + Amount(bonus) + "\n";
    }
}

// Shows percentages before and after the change ("5%=>7%"), other values as the difference ("+120").
void UI_PetDetails::ShowUpIn() {
    HOTFIX(ShowUpIn);
    // This must be a copy taken before ShowPetInfo, which clears and refills m_ArtAttrdata. The
    // comparison works only if the player's data already holds the new state by then.
    const Bonuses before = m_ArtAttrdata;
    ShowPetInfo();
    if (!m_PetSkillObj->Active()) return;
    std::string changes;
    // Goes through the new sums, so a bonus that has disappeared is not mentioned.
    for (const PetSkillData::ArtAttrData& bonus : m_ArtAttrdata) {
        auto old = std::ranges::find(before, bonus.ArtAttr, &PetSkillData::ArtAttrData::ArtAttr);
        const float oldValue = old == before.end() ? 0 : old->ArtAttrNum;
        const std::string name = "\n" + Global::TextOf(bonus.ArtAttrDes);
        if (!Global::AttrEnumIsPercent(bonus.ArtAttr)) {
            // Plain values are reported when they rise, percentages on any difference. A
            // percentage that is new has nothing before the arrow, as in "=>7%".
            if (bonus.ArtAttrNum > oldValue) changes += name + "+" + General(bonus.ArtAttrNum - oldValue);
        } else if (bonus.ArtAttrNum != oldValue) {
            changes += name + (old == before.end() ? "" : Amount(*old)) + "=>" + Amount(bonus);
        }
    }
    if (!changes.empty()) ShowFloatingText(changes);
}

void UI_PetDetails::ShowFloatingText(const std::string& text) {
    HOTFIX(ShowFloatingText, text);
    const Ref<Node> node = ShowUpInfo->node();
    // Stops a text that is still rising; otherwise the old sequence would go on moving it and its
    // last step would clear the new text.
    _tween.Kill();
    ShowUpInfo->text = text;
    ShowUpInfo->color = {1, 1, 1, 1};
    node->SetLocalY(m_initialY);
    // Rises by 50 while turning green in 0.3, rests for 0.6, then rises by another 50 while fading
    // out in 0.3. Both targets are counted from m_initialY, so repeated texts do not drift
    // upwards.
    _tween = Sequence(this)
                 .Then(Tween::LocalY(node, m_initialY + 50, 0.3))
                 .With(Tween::Color(ShowUpInfo, {0.6F, 0.88F, 0.4F, 1}, 0.3))
                 .Wait(0.6)
                 .Then(Tween::LocalY(node, m_initialY + 100, 0.3))
                 .With(Tween::Color(ShowUpInfo, {0.6F, 0.88F, 0.4F, 0}, 0.3))
                 .Call([this] { ShowUpInfo->text.clear(); });
}

// ---- Selecting a skill
void UI_PetDetails::OnClick(int skill) {
    HOTFIX(OnClick, skill);
    Shared<Petinfo> pet = FindPet(m_CurrentPetTabId);
    // The skill at index i is unlocked by grade i + 1: at grade 2 only 0 and 1 can be selected. A
    // click on a locked skill keeps the previous selection.
    if (!pet || skill >= pet->mgradeLevel) return;
    m_SkillIndex = skill;
    for (int i = 0; i < kMaxGrade; ++i) mSkillInfos[static_cast<std::size_t>(i)]->m_Select->SetActive(i == skill);
    ShowSkillCost();
}

void UI_PetDetails::ShowSkillCost() {
    HOTFIX(ShowSkillCost);
    Shared<Petinfo> pet = FindPet(m_CurrentPetTabId);
    auto kind = PetRow(m_CurrentPetTabId);
    if (!pet || !kind) return;
    const int level = ElementAt(pet->mSkillLevel, m_SkillIndex).value_or(0);
    m_PetSkillGradeUpCostObj->SetActive(level < GameConfigData::petskill);
    // The row of the current level holds the price of the step to the next one.
    auto row = SkillRow(*kind, m_SkillIndex, level);
    m_SkillUpCost1->text = row ? Global::SetCurrencyShow(row->Num1) : "";
    m_SkillUpCost2->text = row ? std::to_string(row->Num2) : "";
}

// ---- Upgrades. The server checks whether the player can pay for them.
void UI_PetDetails::SendLevelUp() {
    HOTFIX(SendLevelUp);
    mPanel->PlayClickSound(RefreshPet::GradeUpSound);
    // Advancing uses the same message with PetGrade as its type, so the type decides what the pet
    // gains.
    NetGameManager::sendmsg(GAME_MSG_ID::PETLEVELUP, {{"tabId", m_CurrentPetTabId}, {"type", PetLevel}});
}

void UI_PetDetails::ClickAdvance() {
    HOTFIX(ClickAdvance);
    // Just opens the page with the costs; the request is sent from there.
    mPanel->ShowAdvance(m_CurrentPetTabId);
}

void UI_PetDetails::SendSkillLevelUp() {
    HOTFIX(SendSkillLevelUp);
    mPanel->PlayClickSound(RefreshPet::SkillSound);
    // The message counts skills from 1, so the first skill, index 0, is sent as 1.
    NetGameManager::sendmsg(GAME_MSG_ID::PETSKILLLEVELUP, {{"tabId", m_CurrentPetTabId}, {"skill", m_SkillIndex + 1}});
}

void UI_PetDetails::ClickReborn() {
    HOTFIX(ClickReborn);
    // The id is copied when the question is asked, so the answer concerns that pet even if the
    // page has moved on to another.
    Ask(1186, {this, [pet = m_CurrentPetTabId] { NetGameManager::sendmsg(GAME_MSG_ID::PETREBORN, {{"tabId", pet}}); }});
}
