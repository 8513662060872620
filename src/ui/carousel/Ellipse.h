#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

struct Material;

// What both rings share: one place each, in turn, by two buttons or by drawing across them. The one in front shakes now and
// then while the window is open.
class Ring {
public:
    struct GroupInfo {  // a place of the ring
        Ref<Node> _group;  // who stands there now
        Vec3 _pos{0}, _scale{1};
        int _index = 0;  // order of drawing
    };
    static constexpr double kTurn = 0.5;

    bool Turning() const { return m_turn.Playing(); }
    // Moves all of them at once; `arrived` when each stands in its new place.
    void Turn(Component& owner, bool isRight, const std::function<TweenRef(int from, int to)>& way,
              std::function<void()> arrived);
    void Shake(Component& owner);
    bool StopShaking();
    GroupInfo& Front() { return places.back(); }
    const GroupInfo& Front() const { return places.back(); }

    std::vector<GroupInfo> places;

private:
    TweenRef m_turn, _shake;
};

// Four groups on an ellipse about a centre.
class Ellipse : public Component {
    FIELDS(Ellipse, Component, m_center, m_group)
    OPTIONAL_FIELDS(Ellipse, m_heightR, m_widthR)
public:
    static inline Ref<Ellipse> mInstance;

    Vec3 getPosition(float angle, Vec3 centerposition) const;
    void Move(bool isRight);
    void LeftButtonEvent();
    void RightButtonEvent();
    void OpenEvent();
    void CloseEvent();

    void Awake() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    float m_heightR = 100, m_widthR = 200;
    Ref<Node> m_center;
    std::array<Ref<Node>, 4> m_group;
    Ring m_ginfo;
};

// Five pictures, named by the number of their camp. The one in front shows its camp's sign and runs its shader.
class Ellipse2 : public UIBaseItem {
    FIELDS(Ellipse2, UIBaseItem, m_group, m_icon, m_specIcon)
    OPTIONAL_FIELDS(Ellipse2, m_mat)
public:
    static inline Ref<Ellipse2> mInstance;

    void Move(bool isRight);
    bool Turning() const { return m_ginfo.Turning(); }
    int FrontCamp() const;  // while it turns, still the one that leaves
    void LeftButtonEvent();
    void RightButtonEvent();
    void OpenEvent();
    void CloseEvent();

    void Awake() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    void SetSpeed(float value);  // of the front picture's shader

    std::array<Ref<Image>, 5> m_group;
    Ref<Image> m_icon;
    Ref<Node> m_specIcon;  // for camp 5
    Ref<Material> m_mat;
    float speed = 0;
    Ring m_ginfo;
};
