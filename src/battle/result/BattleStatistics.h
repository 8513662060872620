#pragma once
#include "ui/UIBaseItem.h"

class UI_RoleHeadItem;
struct formationInfo;
struct petInfo;

// A bar with the damage or healing of one hero or pet.
class UI_BattleBarItem : public UIBaseItem {
    FIELDS(UI_BattleBarItem, UIBaseItem, Slider, m_Value)
protected:
    void SetBar(int value, int maxValue);

private:
    Ref<::Slider> Slider;
    Ref<Text> m_Value;
};

class UI_BattleHeroItem : public UI_BattleBarItem {
    FIELDS(UI_BattleHeroItem, UI_BattleBarItem, m_RoleHeadItem)
public:
    void Init(int heroId, int star, int value, int maxValue);

private:
    Ref<UI_RoleHeadItem> m_RoleHeadItem;
};

class UI_BattlePetItem : public UI_BattleBarItem {
    FIELDS(UI_BattlePetItem, UI_BattleBarItem, m_PetIcon)
public:
    void Init(int petId, int value, int maxValue);

private:
    Ref<Image> m_PetIcon;
};

// The page of the result window that compares the damage or healing of both sides.
class UI_BattleStatistics : public UIBaseItem {
    FIELDS(UI_BattleStatistics, UIBaseItem, m_attack, m_defense, m_damage, m_cure, m_damageTog, m_cureTog, m_AllyDamagesList,
           m_EnemyDamagesList, m_PetAllyDamages, m_PetEnemyDamages)
public:
    void Init();  // shows the damage in the last fight

    void Awake() override;

private:
    using Rows = std::array<Ref<UI_BattleHeroItem>, 6>;
    void GetResultData();
    void ClickTogEvent(bool on);
    void ShowDamageCountUI();
    void ShowPet(Ref<UI_BattlePetItem> row, bool hasPet, const petInfo& pet, int maxValue);
    int FindMaximum() const;
    void ShowSide(const std::vector<formationInfo>& heroes, Rows& rows, int maxValue);

    Ref<Text> m_attack, m_defense;  // titles of both sides
    Ref<Text> m_damage, m_cure;
    Ref<Toggle> m_damageTog, m_cureTog;
    Rows m_AllyDamagesList, m_EnemyDamagesList;
    Ref<UI_BattlePetItem> m_PetAllyDamages, m_PetEnemyDamages;
    bool _ourArmiesPet = false, _enemiesPet = false;  // whether the side had a pet
};
