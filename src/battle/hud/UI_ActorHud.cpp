#include "battle/hud/UI_ActorHud.h"

#include "data/TableWrapper.h"
#include "data/tables/HeroTables.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

STATIC_FIELDS(UI_ActorHud, ShowDigitalHp)

void UI_ActorHud::Awake() {
    HOTFIX(Awake);
    UIHpBar = HpBar->GetOrAdd<UI_ValueBar>();
    UIMpBar = MpBar->GetOrAdd<UI_ValueBar>();
    UIBuffBar = BuffBar->GetOrAdd<UI_BuffBar>();
    UIHpBar->addFade = false;
    UIMpBar->cutFade = false;
    if (MpEffect) MpEffect->SetActive(false);
    CheckDigitalHpVisible();
}

void UI_ActorHud::CheckDigitalHpVisible() {
    HOTFIX(CheckDigitalHpVisible);
    if (DigitalHp) DigitalHp->SetActive(ShowDigitalHp);
}

void UI_ActorHud::InitCampAndLevel(int actroId, int level) {
    HOTFIX(InitCampAndLevel, actroId, level);
    if (Ptr<const HeroData> hero = TableWrapper<HeroData>::Instance->GetData(actroId)) _campType = hero->Group;
    SetGroupIcon(Camp, _campType);
    Level->text = std::to_string(level);
}

void UI_ActorHud::SetSilence(bool isSilence) {
    HOTFIX(SetSilence, isSilence);
    if (isSilence == _isSilence) return;
    _isSilence = isSilence;
    if (isSilence) SetImageSprite(Camp, "Assets/ArtRes/UI/BuffIcon/chenmo.png", true);
    else SetGroupIcon(Camp, _campType);
}

void UI_ActorHud::UpdateDigitalHp(std::int64_t currentValue, std::int64_t maxValue) {
    HOTFIX(UpdateDigitalHp, currentValue, maxValue);
    Hp->text = std::to_string(currentValue);
    MaxHp->text = std::to_string(maxValue);
}

void UI_ActorHud::UpdateMpEffect(std::int64_t currentValue, std::int64_t maxValue, float percentage) {
    HOTFIX(UpdateMpEffect, currentValue, maxValue, percentage);
    if (MpEffect) MpEffect->SetActive(percentage >= 1);
}
