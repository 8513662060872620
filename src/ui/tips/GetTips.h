#pragma once
#include "ui/tips/RisingTip.h"

struct JsonData;
struct Text;
class UI_ItemCell;

// An item that was gained. Several show one after the other.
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

// What an answer says was gained: a list of items, and one of their amounts.
void ShowGains(const JsonData& msg, std::string_view items = "itemIdList", std::string_view amounts = "itemNumList");
