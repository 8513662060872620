/*
 * Looks up the nodes of a model by name. Both searches go through BNBPList in its own order, so
 * the order of the names in "A|B" does not matter.
 */
#include "battle/actor/BindPoints.h"

// Returns how often `name` occurs in `names`, which are separated by '|'.
static int CountAlternatives(std::string_view names, std::string_view name) {
    // Compares whole names: "Head" occurs twice in "Head|Spine|Head" but not in "HeadTop".
    int count = 0;
    while (true) {
        std::size_t end = names.find('|');
        count += names.substr(0, end) == name;
        if (end == names.npos) return count;
        names.remove_prefix(end + 1);
    }
}

std::vector<Ref<Node>> BindBoxAndPointList::FindBindPointsByName(std::string_view name) const {
    // Only the exact name "Root" means the model, not "Root|Head".
    if (name == "Root") return {gameObject};
    std::vector<Ref<Node>> found;
    for (const BindBoxAndPoint& point : BNBPList)
        if (point.Type == BindBoxAndPoint::Point && point.Go)
            found.insert(found.end(), CountAlternatives(name, point.Name), point.Go);
    return found;
}

Ref<Node> BindBoxAndPointList::FindFirstBindPointByName(std::string_view name) const {
    if (name == "Root") return gameObject;
    for (const BindBoxAndPoint& point : BNBPList)
        if (point.Type == BindBoxAndPoint::Point && point.Go && CountAlternatives(name, point.Name)) return point.Go;
    return {};
}
