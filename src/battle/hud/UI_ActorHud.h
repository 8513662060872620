#pragma once
#include "battle/hud/UI_BuffBar.h"
#include "battle/hud/UI_ValueBar.h"

// The display above a hero's head: health, energy, buffs, camp and level.
class UI_ActorHud : public UIBaseItem {
    FIELDS(UI_ActorHud, UIBaseItem, HpBar, MpBar, BuffBar, Camp, Level, DigitalHp, Hp, MaxHp, MpEffect)
    OPTIONAL_FIELDS(UI_ActorHud, Enemy)
public:
    static inline bool ShowDigitalHp = false;  // for developers: new displays show DigitalHp, which only UpdateDigitalHp fills

    Ref<Node> HpBar, MpBar, BuffBar;
    Ref<Image> Camp;  // replaced by an icon during silence
    Ref<Text> Level;
    Ref<Node> DigitalHp;  // contains Hp and MaxHp
    Ref<Text> Hp, MaxHp;
    Ref<Node> MpEffect;  // visible while the energy is full
    Ref<Node> Enemy;  // marks the displays of the enemy's side
    Ref<UI_ValueBar> UIHpBar, UIMpBar;
    Ref<UI_BuffBar> UIBuffBar;

    void InitCampAndLevel(int actroId, int level);
    void SetSilence(bool isSilence);
    void UpdateDigitalHp(std::int64_t currentValue, std::int64_t maxValue);
    void UpdateMpEffect(std::int64_t currentValue, std::int64_t maxValue, float percentage);
    void CheckDigitalHpVisible();

    void Awake() override;

private:
    bool _isSilence = false;
    int _campType = 0;  // CampTypeEnum
};
