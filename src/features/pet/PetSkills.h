#pragma once
#include "ui/tips/SkillTips.h"

struct PetBaseData;

// One of a pet's skills: a tap selects it, held it tells what it does.
class UI_PetSkillPress : public UI_SkillDelayPress {
    FIELDS(UI_PetSkillPress, UI_SkillDelayPress)
    OPTIONAL_FIELDS(UI_PetSkillPress, m_Select)
public:
    Slot<int> OnClick;  // its place
    Ref<Image> m_Select;

    // Hidden when the pet has none at that place; grey until it has advanced so far. Level 0: not learned yet.
    void ShowPetSkill(const PetBaseData& pet, int place, int level, int grade);
    void ShowMastered();  // it can't be raised any more

    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

protected:
    void ShowTip() override;

private:
    int m_skill = 0, m_place = 0;
    bool m_open = false;
    std::string m_picture;
};

// The skill that a pet fights with. It grows with the pet.
class UI_PetBattleSkill : public UIBaseItem {
    FIELDS(UI_PetBattleSkill, UIBaseItem, m_SkillBaseIcon, m_SkillBaseLvl, m_SkillBaseName, m_SkillBaseDesc)
public:
    void ShowSkill(const PetBaseData& pet, int level);

private:
    Ref<Image> m_SkillBaseIcon;
    Ref<Text> m_SkillBaseLvl, m_SkillBaseName, m_SkillBaseDesc;
};

// The entry of a list that the server or a table fills; nothing past its end.
template <class T>
std::optional<T> At(const std::vector<T>& list, int i) {
    return i >= 0 && i < static_cast<int>(list.size()) ? std::optional(list[static_cast<std::size_t>(i)]) : std::nullopt;
}
