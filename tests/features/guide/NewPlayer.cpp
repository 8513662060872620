/*
 * Plays the guide as a player would, by clicking only elements that nothing covers. WaitForGuide
 * gets past the story and a possible gift window. FollowUntil then repeats FollowOnce, which makes
 * at most one click and runs 0.6 seconds, until its condition holds or 300 rounds are over.
 */
#include "features/guide/NewPlayer.h"

#include "features/story/StoryManager.h"
#include "platform/ui/FindElement.h"

// Returns null if the element is missing or covered. A field may hold a component or a node
// itself, so both are tried.
static Ref<Node> Reachable(std::string_view ofClass, std::string_view field) {
    const Ref<Object> element = FindElement(ofClass, field);
    const Ref<Component> component = element.As<Component>();
    const Ref<Node> node = component ? Ref<Node>(component->node()) : element.As<Node>();
    return node && ClickObstacle(*node).empty() ? node : Ref<Node>();
}

void GuideFollower::WaitForGuide() {
    m_player.Until([] { return !StoryManager::IsActiveOrPending(); }, 60);
    m_player.Until([] { return Reachable("UI_NewPlayerGiftPanel", "m_ReceiveGiftBtn") || IsGuided(); });
    if (Ref<Node> gift = Reachable("UI_NewPlayerGiftPanel", "m_ReceiveGiftBtn")) m_player.Click(gift);
    m_player.Until(IsGuided);
    m_player.Run(1);
}

void GuideFollower::FollowOnce() {
    // The order is a priority: windows in the way come first, then the finger, then the text.
    for (auto [window, button] : {std::pair("UI_RandomPlayerName", "m_OkBtn"), std::pair("UI_BattleResultPanel", "m_close"),
                                  std::pair("UI_GuidPanel", "mFinger"), std::pair("UI_GuidPanel", "m_InfoNextBtn")})
        if (Ref<Node> node = Reachable(window, button)) {
            m_player.Click(node);
            break;
        }
    m_player.Run(0.6);
}

void GuideFollower::FollowUntil(const std::function<bool()>& done) {
    for (int press = 0; press < 300; ++press) {
        if (done()) return;
        FollowOnce();
    }
    ADD_FAILURE() << "the guide did not get there within 300 clicks";
}

void GuideFollower::FollowTo(int step) {
    // Also stops when the guide is gone, so that this is reported at once and not after 300
    // rounds.
    FollowUntil([step] {
        Ref<UI_GuidPanel> guide = UI_GuidPanel::mInstance;
        return !guide || (guide->ShownStep() == step && guide->IsComplete());
    });
    EXPECT_TRUE(IsGuided()) << "the guide ended before step " << step;
}
