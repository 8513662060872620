#include "ui/EmptyListText.h"

#include "core/GameManager.h"
#include "net/NetGameManager.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"

template struct Registered<EmptyListText>;

void EmptyListText::OnEnable() {
    HOTFIX(OnEnable);
    m_emptyFor = 0;
    node().Get<Text>()->SetEnabled(false);
}
static bool AwaitsAnswer() {
    const Ref<NetGameManager> net = GameManager::GameNet();
    return net && (net->iswaiting() || NetGameManager::MissesAnswer());
}
void EmptyListText::LateUpdate() {
    HOTFIX(LateUpdate);
    constexpr float kPatience = 0.5;
    const Ref<Text> text = node().Get<Text>();
    const bool empty = !list || !list->Running() || list->Count() == 0;
    const bool known = text->Enabled() || !AwaitsAnswer();  // once visible, the text ignores later requests
    m_emptyFor = empty && known ? m_emptyFor + Clock::delta : 0;
    text->SetEnabled(m_emptyFor > kPatience);
}
