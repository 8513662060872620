#pragma once
#include "ui/UIBaseForm.h"

class UI_MarketItem;

// The place of a slot above the view, where it waits to slide in.
struct RestPosition {
    FIELDS(RestPosition, void, TopPosition)
    Vec3 TopPosition{0};
};

// Base class of the shops' windows. Items are shown in slots that slide in from above, and drop out below when new ones arrive.
class ShopWindow : public UIBaseForm {
    FIELDS(ShopWindow, UIBaseForm, m_RefreshBtn, m_CloseBtn, m_Title, m_RefreshCostIcon, m_RefreshCostNum)
    OPTIONAL_FIELDS(ShopWindow, m_Toptransform, m_MiddleTransform, m_BottomTransform, m_Position, m_Content, b_firstEnterUI,
                    b_CanReduceTime, m_WaitTime)
public:
    void OnInitedData(const Args& data) override;
    void OnDisplay() override;
    void OnReconnect() override;
    void OnUpdate() override;
    void OnAwake() override;
    void OnLateDestroy() override;

protected:
    virtual UIFormConst CellTemplate() const = 0;
    virtual int ShopType() const = 0;
    virtual void FillSlots() = 0;
    virtual void ConfirmRefresh() = 0;  // called only if HasOwnGoods
    virtual void ConfirmBuy(int index, int tabId, int price) = 0;
    virtual float SlideOutSeconds() const { return 1; }  // until the new items slide in

    bool HasOwnGoods() const;  // false while the client has the items of another shop
    bool EnsureOwnGoods();  // same, but requests them if another shop's have replaced them
    void ShowGoods();  // slides new items in, after dropping out the old ones
    void SlideIn();
    void ShowTimeLeft(const Ref<Text>& text);  // until the next free refresh
    void SendRefresh(bool countdownRuns);  // true: the next free refresh is not available yet
    void SendBuy(int index, int tabId, std::optional<int> count);
    std::span<const Ref<UI_MarketItem>> Cells() const { return m_cells; }

    Ref<Button> m_RefreshBtn, m_CloseBtn;
    Ref<Text> m_Title, m_RefreshCostNum;
    Ref<Image> m_RefreshCostIcon;
    bool b_firstEnterUI = true;

private:
    Routine MakeCells();
    Routine SendGoodsRequest();
    void RequestGoods();
    void OnCountdownEnded();
    void ClickRefresh();
    void ResetSlots();
    void SlideOut();
    TweenRef Slide(const std::vector<Ref<Node>>& positions, double seconds);

    // The slots themselves, their visible places, and their places below the view.
    std::vector<Ref<Node>> m_Toptransform, m_MiddleTransform, m_BottomTransform;
    std::vector<RestPosition> m_Position;  // the slots' places above the view
    Ref<Node> m_Content;
    std::vector<Ref<UI_MarketItem>> m_cells;  // one in each slot
    bool m_templateRequested = false;  // the cells' template has to be released later
    TweenRef m_slide;
    RoutineRef m_request;  // waits to request the items
    bool m_goodsRequested = false;
    bool b_CanReduceTime = false;  // the old items are dropping out, and m_WaitTime is running
    float m_WaitTime = 1;  // seconds until the new items slide in
};
