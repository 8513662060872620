#pragma once
#include "ui/UIBaseForm.h"

class UI_MarketItem;

struct RestPosition {
    FIELDS(RestPosition, void, TopPosition)
    Vec3 TopPosition{0};
};

// What the shops' windows share: slots that slide in from above with their goods, and drop out below when new ones come.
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
    virtual void Fill() = 0;  // the slots with what is sold now
    virtual void Refresh() = 0;  // the button, once the goods are there
    virtual void Buy(int index, int tabId, int price) = 0;
    virtual float DropTime() const { return 1; }  // seconds from when the old goods begin to drop until the new ones slide in

    bool HasGoods() const;  // until they come, those of the shop before are kept
    bool StillHasGoods();  // late ones of another shop may have taken their place: then it asks for its own again
    void ShowGoods();  // new ones: slides in, or drops out what is there first
    void SlideIn();
    void ShowTimeLeft(const Ref<Text>& text);  // until new ones come
    void SendRefresh(bool free);
    void SendBuy(int index, int tabId, std::optional<int> count);
    std::span<const Ref<UI_MarketItem>> Cells() const { return m_cells; }

    Ref<Button> m_RefreshBtn, m_CloseBtn;
    Ref<Text> m_Title, m_RefreshCostNum;
    Ref<Image> m_RefreshCostIcon;
    bool b_firstEnterUI = true;

private:
    Routine MakeCells();
    Routine AskForGoods();
    void AskAgain();
    void TimeIsUp();
    void ClickRefresh();
    void PutOnTop();
    void SlideOut();
    TweenRef Slide(const std::vector<Ref<Node>>& places, double each);

    // The slots; where they are seen; below the view.
    std::vector<Ref<Node>> m_Toptransform, m_MiddleTransform, m_BottomTransform;
    std::vector<RestPosition> m_Position;  // of the slots, above the view
    Ref<Node> m_Content;
    std::vector<Ref<UI_MarketItem>> m_cells;  // one in each slot
    bool m_loaded = false;  // their template
    TweenRef m_slide;
    RoutineRef m_asking;
    bool m_due = false;  // its goods are on their way
    bool b_CanReduceTime = false;
    float m_WaitTime = 1;
};
