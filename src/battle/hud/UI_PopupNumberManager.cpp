/*
 * Makes the numbers and short texts of a fight pop up at an actor, using templates taken out of
 * one shared pool. Numbers appear at once; texts go through a routine that can wait first. Either
 * way the popup gets its actor, pool and type through init, and then its text. Start must have
 * made the pool before the first popup is requested.
 */
#include "battle/hud/UI_PopupNumberManager.h"

#include "battle/Actor.h"
#include "battle/hud/UI_PopupNumber.h"
#include "core/Global.h"
#include "data/tables/SkillTables.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Text.h"

static constexpr int kMissText = 1087, kBlockText = 1088;

void UI_PopupNumberManager::Awake() {
    HOTFIX(Awake);
    Active = this;
}

void UI_PopupNumberManager::Start() {
    HOTFIX(Start);
    _popupNumberPool = NodePool::Make("_popupNumberPool", node());
}

void UI_PopupNumberManager::AddPopupNumber(Ref<Actor> actor, std::int64_t value, PopupNumberType type) {
    HOTFIX(AddPopupNumber, actor, value, type);
    const bool cure = type == PopupNumberType::Cure;
    // Damage is the default, so a type other than Cure and CritDamage also gets the plain number.
    // A Cure of 250 reads +250.
    Ref<Template> number = DamageNumber;
    if (cure) number = CureNumber;
    if (type == PopupNumberType::CritDamage) number = CritDamageNumber;
    Ref<Node> popup = _popupNumberPool->Take(number);
    popup->Get<UI_PopupNumber>()->init(actor, _popupNumberPool, type);
    popup->Get<AdvancedText>()->text = (cure ? "+" : "") + std::to_string(value);
}

void UI_PopupNumberManager::AddPopupText(Ref<Actor> actor, Ptr<const ::ColorText> style, PopupNumberType type, float delay) {
    HOTFIX(AddPopupText, actor, style, type, delay);
    StartRoutine(ShowText(actor, style, type, delay));
}

// The gradient flag is written in both cases, so a style without a gradient switches off one that
// the text had. With EffectType 0 the effect's colour and distance keep their old values.
static void ApplyStyle(AdvancedText& text, const ColorText& look) {
    text.color = look.GetColor();
    text.gradient = look.IsGradient();
    if (text.gradient) text.gradientColor = look.GetGradientColor();
    text.effectType = static_cast<AdvancedText::Effect>(look.EffectType);
    if (look.EffectType == 0) return;
    text.effectColor = look.GetEffectColor();
    text.effectDistance = {look.EffectDistanceX, look.EffectDistanceY};
}

Routine UI_PopupNumberManager::ShowText(Ref<Actor> actor, Ptr<const ::ColorText> style, PopupNumberType type, float delay) {
    HOTFIX_ROUTINE(ShowText, actor, style, type, delay);
    if (delay > 0) co_await Seconds(UI_PopupNumber::InRealTime(delay));  // otherwise the text would cover the previous one
    // The actor can disappear during the delay, so this check has to come after the wait.
    if (!actor) co_return;
    Ref<Node> popup = _popupNumberPool->Take(type == PopupNumberType::Buff ? ColorText : CritDamageNumber);
    SetOrder(popup, m_CurOrder++);
    popup->Get<UI_PopupNumber>()->init(actor, _popupNumberPool, type);
    Ref<AdvancedText> text = popup->Get<AdvancedText>();
    text->text = TextOf(style, type);
    if (style) ApplyStyle(*text, *style);
}

// A Buff without a style yields an empty text. Miss and Block have fixed ids and take no text from
// the style.
std::string UI_PopupNumberManager::TextOf(Ptr<const ::ColorText> style, PopupNumberType type) const {
    HOTFIX(TextOf, style, type);
    if (type == PopupNumberType::Buff) return style ? Global::GetString(style->TextId) : "";
    return Global::GetString(type == PopupNumberType::Block ? kBlockText : kMissText);
}

void UI_PopupNumberManager::SetOrder(Ref<Node> popup, int order) {
    HOTFIX(SetOrder, popup, order);
    Ref<Canvas> canvas = popup->GetOrAdd<Canvas>();
    canvas->ownOrder = true;
    canvas->order = order;
}
