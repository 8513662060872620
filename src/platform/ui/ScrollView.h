#pragma once
#include "platform/scene/Component.h"

struct Layout;
struct Scrollbar;

struct ScrollView : Component {
    FIELDS(ScrollView, Component)
    OPTIONAL_FIELDS(ScrollView, content, horizontal, vertical, onChange, bar)
    METHODS(ScrollView, Position, SetPosition, Dragging)
public:
    Ref<Layout> content;  // what moves; the first child, unless its template names another
    bool horizontal = false, vertical = true;
    Event<Vec2> onChange;  // the new position
    Ref<Scrollbar> bar;

    // 0..1, 0 is left and bottom; beyond that while it is pulled past an end, then it springs back.
    Vec2 Position() const;
    void SetPosition(Vec2 position);
    bool Dragging() const { return m_dragging; }
    void Rewind();  // to its start, at rest; its rows are left alone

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
    virtual void Moved() {}  // the content lies elsewhere: time to show what came into sight
    Vec2 Sight() const;  // the size of what can be seen at once
    Vec2 Room() const;  // how far the content can be moved
    Vec2 Shift() const;  // how much of it is hidden at the left and above; negative while it is pulled past these ends
    void SetShift(Vec2 shift);
    void Settle();  // back between the ends, at rest

private:
    void Fit();
    void Pull(Vec2 way);
    void Put(Vec2 shift);
    void Glide(float seconds);
    void Report();

    Vec2 m_speed{0}, m_finger{0}, m_way{0}, m_reported{0, 1};
    bool m_dragging = false, m_reporting = false;
};
