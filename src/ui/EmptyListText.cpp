#include "ui/EmptyListText.h"

#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"

template struct Registered<EmptyListText>;

void EmptyListText::OnEnable() {
    HOTFIX(OnEnable);
    m_emptyFor = 0;
    node().Get<Text>()->SetEnabled(false);
}
void EmptyListText::LateUpdate() {
    HOTFIX(LateUpdate);
    constexpr float kPatience = 0.5;
    const bool empty = !list || !list->Running() || list->Count() == 0;
    m_emptyFor = empty ? m_emptyFor + Clock::delta : 0;
    node().Get<Text>()->SetEnabled(m_emptyFor > kPatience);
}
