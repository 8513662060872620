#pragma once
#include "ui/tips/RisingTip.h"

struct JsonData;
struct Text;
class UI_ItemCell;

// Shows an item that the player has gained. Several items are shown one after the other.
//
//     GetTips::ShowGetTips(itemId, amount);
class GetTips : public RisingTip {
    FIELDS(GetTips, RisingTip, m_ItemName, m_ItemCell)
public:
    static void ShowGetTips(int ItemID, int ItemNum);

    void StartAnimation(int id, int count);
    void AnimationCompleted() override;
    void Awake() override;

private:
    Ref<Text> m_ItemName;
    Ref<UI_ItemCell> m_ItemCell;
};

// Shows all items that a response has brought. `items` and `amounts` are the names of its two lists.
void ShowReceivedItems(const JsonData& msg, std::string_view items = "itemIdList", std::string_view amounts = "itemNumList");
