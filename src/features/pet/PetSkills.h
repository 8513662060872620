#pragma once
#include "ui/tips/SkillTips.h"

struct PetBaseData;

// One of a pet's skills. A tap selects the skill, a long press shows its description.
class UI_PetSkillPress : public UI_SkillDelayPress {
    FIELDS(UI_PetSkillPress, UI_SkillDelayPress)
    OPTIONAL_FIELDS(UI_PetSkillPress, m_Select)
public:
    Slot<int> OnClick;  // called with the skill's index
    Ref<Image> m_Select;

    // Hides the cell if the pet has no skill at this index. Skills that need a higher grade are grey. Level 0: not learned yet.
    void ShowPetSkill(const PetBaseData& pet, int index, int level, int grade);
    void ShowMaxLevel();

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

protected:
    void ShowTip() override;

private:
    int m_skill = 0;  // id of the skill's row for its level
    int m_index = 0;  // among the pet's skills
    bool m_unlocked = false;
    std::string m_iconPath;
};

// The skill that a pet uses in fights. It has the pet's level.
class UI_PetBattleSkill : public UIBaseItem {
    FIELDS(UI_PetBattleSkill, UIBaseItem, m_SkillBaseIcon, m_SkillBaseLvl, m_SkillBaseName, m_SkillBaseDesc)
public:
    void ShowSkill(const PetBaseData& pet, int level);

private:
    Ref<Image> m_SkillBaseIcon;
    Ref<Text> m_SkillBaseLvl, m_SkillBaseName, m_SkillBaseDesc;
};

// Returns an element of a list from the server or a table, or nothing if the index is out of range.
template <class T>
std::optional<T> ElementAt(const std::vector<T>& list, int i) {
    return i >= 0 && i < static_cast<int>(list.size()) ? std::optional(list[static_cast<std::size_t>(i)]) : std::nullopt;
}
