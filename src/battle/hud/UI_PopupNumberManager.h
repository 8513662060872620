#pragma once
#include "platform/scene/Component.h"
#include "platform/scene/NodePool.h"

class Actor;
struct ColorText;

enum class PopupNumberType { Damage, CritDamage, Cure, Miss, Block, Buff };

// Shows numbers and short texts above actors, on the canvas of the head displays.
class UI_PopupNumberManager : public Component {
    FIELDS(UI_PopupNumberManager, Component)
    OPTIONAL_FIELDS(UI_PopupNumberManager, DamageNumber, CritDamageNumber, CureNumber, ColorText)
public:
    static inline Ref<UI_PopupNumberManager> Active;
    Ref<Template> DamageNumber, CritDamageNumber, CureNumber, ColorText;  // with UI_PopupNumber and AdvancedText

    void AddPopupNumber(Ref<Actor> actor, std::int64_t value, PopupNumberType type);  // Damage, CritDamage or Cure
    // Shows a Miss, Block or Buff after `delay` seconds. `style` defines the colours, and for Buff also the text.
    void AddPopupText(Ref<Actor> actor, Ptr<const ::ColorText> style, PopupNumberType type, float delay);

    void Awake() override;
    void Start() override;

private:
    Routine ShowText(Ref<Actor> actor, Ptr<const ::ColorText> style, PopupNumberType type, float delay);
    std::string TextOf(Ptr<const ::ColorText> style, PopupNumberType type) const;
    void SetOrder(Ref<Node> popup, int order);

    Ref<NodePool> _popupNumberPool;
    int m_CurOrder = 0;  // later texts are drawn in front of earlier ones, but behind the canvas of the battle's windows
};
