#include "support/ClickableNodes.h"

#include "platform/scene/Scenes.h"
#include "platform/ui/FindElement.h"

std::vector<Ref<Node>> ClickableNodes() {
    std::vector<Ref<Node>> nodes;
    for (const Ref<Component>& component : Scenes::All<Component>()) {
        const Ref<Node> node(&component->node());
        const bool isListed = !nodes.empty() && nodes.back() == node;  // because of another component
        if (isListed || !component->Takes(Pointer::Click)) continue;
        if (ScreenCenterOf(*node) && ClickObstacle(*node).empty()) nodes.push_back(node);
    }
    return nodes;
}
