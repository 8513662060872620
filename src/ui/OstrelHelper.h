#pragma once
#include "platform/scene/Node.h"

// Finds children by name, wherever they lie below a parent.
struct OstrelHelper {
    static Ref<Node> FindTheChildNode(Ref<Node> goParent, std::string chiildName);  // a name or a path; depth first
    template <class T>
    static Ref<T> GetTheChildNodeComponetScripts(Ref<Node> goParent, const std::string& childName) {
        Ref<Node> child = FindTheChildNode(goParent, childName);
        return child ? child->Get<T>() : Ref<T>();
    }
    template <class T>
    static Ref<T> AddChildNodeCompnent(Ref<Node> goParent, const std::string& childName) {  // in place of those it has
        Ref<Node> child = FindTheChildNode(goParent, childName);
        if (!child) return {};
        child->Remove<T>();
        return child->Add<T>();
    }
    static void AddChildNodeToParentNode(Ref<Node> parents, Ref<Node> child);
};
