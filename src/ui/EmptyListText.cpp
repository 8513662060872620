/*
 * Measures how long a list has been empty and shows the Text on its node once that exceeds half a
 * second. OnEnable hides the text and restarts the count; LateUpdate then decides anew on each
 * call.
 */
#include "ui/EmptyListText.h"

#include "core/GameManager.h"
#include "net/NetGameManager.h"
#include "platform/ui/LoopList.h"
#include "platform/ui/Text.h"

template struct Registered<EmptyListText>;

void EmptyListText::OnEnable() {
    HOTFIX(OnEnable);
    m_emptySeconds = 0;
    node().Get<Text>()->SetEnabled(false);
}

static bool IsResponsePending() {
    const Ref<NetGameManager> net = GameManager::GameNet();
    return net && (net->iswaiting() || NetGameManager::HasPendingRequest());
}

void EmptyListText::LateUpdate() {
    HOTFIX(LateUpdate);
    constexpr float kDelay = 0.5;
    const Ref<Text> text = node().Get<Text>();
    // A list that is not set or not running yet counts as empty too.
    const bool empty = !list || !list->Running() || list->Count() == 0;
    const bool known = text->Enabled() || !IsResponsePending();  // once visible, the text ignores later requests
    // Rows, or a pending response while the text is still hidden, set the count back to 0.
    m_emptySeconds = empty && known ? m_emptySeconds + Clock::delta : 0;
    text->SetEnabled(m_emptySeconds > kDelay);
}
