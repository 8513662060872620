#pragma once
#include "battle/hud/UI_BuffBar.h"
#include "battle/hud/UI_ValueBar.h"

// Above a hero's head: health, energy, buffs, camp and level.
class UI_ActorHud : public UIBaseItem {
    FIELDS(UI_ActorHud, UIBaseItem, HpBar, MpBar, BuffBar, Camp, Level, DigitalHp, Hp, MaxHp, MpEffect)
    OPTIONAL_FIELDS(UI_ActorHud, Enemy)
public:
    static inline bool ShowDigitalHp = false;  // for developers: the health as a number, on displays made from then on

    Ref<Node> HpBar, MpBar, BuffBar;
    Ref<Image> Camp;  // or the sign of silence
    Ref<Text> Level;
    Ref<Node> DigitalHp;  // with the next two
    Ref<Text> Hp, MaxHp;
    Ref<Node> MpEffect;  // while the energy is full
    Ref<Node> Enemy;  // what tells the other side's displays from ours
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
