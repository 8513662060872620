#include "support/ClickableNodes.h"

#include "platform/scene/Scenes.h"
#include "platform/ui/FindElement.h"

std::vector<Ref<Node>> ClickableNodes() {
    std::vector<Ref<Node>> all;
    for (const Ref<Component>& one : Scenes::All<Component>()) {
        Ref<Node> node(&one->node());
        if (!one->Takes(Pointer::Click) || (!all.empty() && all.back() == node)) continue;
        if (ScreenCenterOf(*node) && ClickObstacle(*node).empty()) all.push_back(node);
    }
    return all;
}
