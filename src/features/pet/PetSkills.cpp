/*
 * Displays a pet's skills in two forms, an icon that can be clicked and explains itself in a tip,
 * and a description of the skill for fights. ShowPetSkill has to run first, because clicks and
 * tips use the index, row, unlock state and icon it stores. Both forms hide themselves when they
 * find no skill.
 */
#include "features/pet/PetSkills.h"

#include "core/Global.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "platform/base/Format.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

// ---- A skill that can be upgraded
void UI_PetSkillPress::ShowPetSkill(const PetBaseData& pet, int index, int level, int grade) {
    HOTFIX(ShowPetSkill, pet, index, level, grade);
    const std::optional<int> first = ElementAt(pet.SkillId, index);
    SetActive(bool(first));
    if (!first) return;
    // Levels 0 and 1 share the first row, so a skill without a level still has a tip: with a first
    // row of 201, both give 201 and level 3 gives 203.
    m_skill = *first + std::max(level - 1, 0);
    m_index = index;
    m_unlocked = index < grade;
    m_iconPath = ElementAt(pet.SkillIcon, index).value_or("");
    SetImageSprite(mIcon, m_iconPath, false);
    SetGrey(mIcon, !m_unlocked);
    mLevel->SetActive(level > 0);
    mLevel->text = "Lv:" + std::to_string(level);
}

void UI_PetSkillPress::ShowMaxLevel() {
    HOTFIX(ShowMaxLevel);
    mLevel->text = "Lv:Max";
}

bool UI_PetSkillPress::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    // Adds clicks to the kinds that the base class takes; OnPointer divides them in the same way.
    return kind == Pointer::Click || UI_SkillDelayPress::Takes(kind);
}

void UI_PetSkillPress::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    // Locked skills report their clicks too, and UI_PetDetails::OnClick ignores them.
    if (kind == Pointer::Click) OnClick.Call(m_index);
    else UI_SkillDelayPress::OnPointer(kind, data);
}

void UI_PetSkillPress::ShowTip() {
    HOTFIX(ShowTip);
    auto skill = TableWrapper<PetSkillData>::Instance->GetData(m_skill);
    if (!skill) return;
    // The skill at index 2 needs grade 3, hence the + 1. Unlocked skills get no such line.
    const std::string requirement = m_unlocked ? "" : "\n\n" + Format(Global::TextOf(5307), m_index + 1);
    mPop->ShowTip(Global::TextOf(skill->Name), Global::TextOf(skill->Des) + requirement, m_iconPath);
}

// ---- The skill for fights
void UI_PetBattleSkill::ShowSkill(const PetBaseData& pet, int level) {
    HOTFIX(ShowSkill, pet, level);
    // SkillBase is the row for level 1, so level 5 is four rows further on.
    auto skill = TableWrapper<SkillData>::Instance->GetData(pet.SkillBase + level - 1);
    SetActive(bool(skill));
    if (!skill) return;
    SetImageSprite(m_SkillBaseIcon, pet.SkillBaseIcon, false);
    m_SkillBaseLvl->text = "Lv." + std::to_string(level);
    m_SkillBaseName->text = Global::TextOf(skill->Name);
    m_SkillBaseDesc->text = Global::TextOf(skill->Note);
}
