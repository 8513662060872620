#pragma once
#include "platform/scene/Component.h"

struct Layout;
struct Scrollbar;

struct ScrollView : Component {
    FIELDS(ScrollView, Component)
    OPTIONAL_FIELDS(ScrollView, content, horizontal, vertical, onChange, bar)
    METHODS(ScrollView, Position, SetPosition, Dragging)
public:
    Ref<Layout> content;  // the node that is moved; by default the first child
    bool horizontal = false, vertical = true;
    Event<Vec2> onChange;  // the new position
    Ref<Scrollbar> bar;

    // 0..1, from the left and from the bottom; outside of that range while the player pulls the content past an end.
    Vec2 Position() const;
    void SetPosition(Vec2 position);
    bool Dragging() const { return m_dragging; }
    void ResetScroll();  // stops and returns to the start, without updating the rows of a list

    virtual void OnBeginDrag(PointerData& data);
    virtual void OnDrag(PointerData& data);
    virtual void OnEndDrag(PointerData& data);

    void Awake() override;
    void LateUpdate() override;
    void OnDisable() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

protected:
    virtual Ref<Layout> MakeContent();
    virtual void OnScrolled() {}  // called after scrolling, to show what has come into view
    Vec2 ViewSize() const;
    Vec2 ScrollRange() const;  // how far the content can scroll
    Vec2 ScrollOffset() const;  // hidden at the left and at the top; negative while the content is pulled past these ends
    void SetScrollOffset(Vec2 offset);
    void StopScrolling();  // also returns the content if it was pulled past an end

private:
    void Fit();
    void DragContent(Vec2 delta);
    void ScrollTo(Vec2 offset);
    void KeepScrolling(float seconds);
    void NotifyPosition();

    Vec2 m_speed{0};  // per second, of the content; it keeps scrolling after a drag
    bool m_dragging = false;
    Vec2 m_finger{0};  // the dragging finger's last position in this node
    Vec2 m_draggedBy{0};  // the way that the content was dragged since the last frame
    Vec2 m_notifiedPosition{0, 1};  // the last position that onChange has reported
    bool m_updatingBar = false;  // the scroll bar is being moved to the content's position, not by the player
};
