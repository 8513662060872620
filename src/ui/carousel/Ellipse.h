#pragma once
#include "platform/motion/Tween.h"
#include "ui/UIBaseItem.h"

struct Material;

// Base of both carousels: moves all groups one slot on when a button is pressed or the player drags. The group in front shakes
// now and then while the window is open.
class Ring {
public:
    struct GroupInfo {  // a slot on the ring
        Ref<Node> _group;  // the group that is currently there
        Vec3 _pos{0}, _scale{1};
        int _index = 0;  // draw order
    };

    static constexpr double kTurnSeconds = 0.5;

    bool IsTurning() const { return m_turn.Playing(); }
    // Moves all groups at the same time. Calls `onFinished` when they have reached their new slots.
    void Turn(Component& owner, bool isRight, const std::function<TweenRef(int from, int to)>& createTween,
              std::function<void()> onFinished);
    void CreateShake(Component& owner);
    bool KillShake();
    GroupInfo& Front() { return slots.at(slots.size() - 1); }  // throws if there are no groups
    const GroupInfo& Front() const { return slots.at(slots.size() - 1); }

    std::vector<GroupInfo> slots;

private:
    TweenRef m_turn, _shake;
};

// A carousel of four groups on an ellipse.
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

// A carousel of five pictures. The name of each node is the number of its camp. The camp in front shows its icon and animates its
// shader.
class Ellipse2 : public UIBaseItem {
    FIELDS(Ellipse2, UIBaseItem, m_group, m_icon, m_specIcon)
    OPTIONAL_FIELDS(Ellipse2, m_mat)
public:
    static inline Ref<Ellipse2> mInstance;

    void Move(bool isRight);
    bool IsTurning() const { return m_ginfo.IsTurning(); }
    int FrontCamp() const;  // during a turn, the camp that was in front before
    void LeftButtonEvent();
    void RightButtonEvent();
    void OpenEvent();
    void CloseEvent();

    void Awake() override;
    bool Takes(Pointer::Kind kind) const override;
    void OnPointer(Pointer::Kind kind, PointerData& data) override;

private:
    void SetSpeed(float value);  // sets the shader speed of the picture in front

    std::array<Ref<Image>, 5> m_group;
    Ref<Image> m_icon;
    Ref<Node> m_specIcon;  // shown for camp 5
    Ref<Material> m_mat;
    float speed = 0;
    Ring m_ginfo;
};
