#pragma once
#include "platform/scene/Node.h"

// Finds descendants of a node by name.
struct OstrelHelper {
    static Ref<Node> FindTheChildNode(Ref<Node> goParent, std::string chiildName);  // accepts a name or a path; depth first
    template <class T>
    static Ref<T> GetTheChildNodeComponetScripts(Ref<Node> goParent, const std::string& childName) {
        Ref<Node> child = FindTheChildNode(goParent, childName);
        return child ? child->Get<T>() : Ref<T>();
    }
    template <class T>
    static Ref<T> AddChildNodeCompnent(Ref<Node> goParent, const std::string& childName) {  // replaces existing ones
        Ref<Node> child = FindTheChildNode(goParent, childName);
        if (!child) return {};
        child->Remove<T>();
        return child->Add<T>();
    }
    static void AddChildNodeToParentNode(Ref<Node> parents, Ref<Node> child);
};
