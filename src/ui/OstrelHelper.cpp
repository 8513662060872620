/*
 * Searches below a node by name and attaches nodes to a parent. The templates in the header build
 * on FindTheChildNode and return an empty Ref if it finds nothing.
 */
#include "ui/OstrelHelper.h"

Ref<Node> OstrelHelper::FindTheChildNode(Ref<Node> goParent, std::string chiildName) {
    HOTFIX_STATIC(OstrelHelper, FindTheChildNode, goParent, chiildName);
    return goParent->Search(chiildName);
}

void OstrelHelper::AddChildNodeToParentNode(Ref<Node> parents, Ref<Node> child) {
    HOTFIX_STATIC(OstrelHelper, AddChildNodeToParentNode, parents, child);
    child->SetParent(parents);
    // Has to follow SetParent, because the local placement is relative to the new parent.
    child->ResetLocal();
}
