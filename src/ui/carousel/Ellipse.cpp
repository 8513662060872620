/*
 * Moves groups around a ring of fixed slots: a slot keeps its position, scale and draw order, and
 * a turn only changes which group is in it. Each carousel fills its slots in Awake. Its Move,
 * reached from the buttons and from drags, stops the shake, gives Ring::Turn a function that makes
 * the tween of one group, and has OpenEvent called at the end. The last slot is the front, and its
 * group changes only when a turn has finished.
 */
#include "ui/carousel/Ellipse.h"

#include "platform/render/Material.h"
#include "platform/ui/Image.h"
#include "platform/ui/Pointer.h"

// ---- Common to both carousels
void Ring::Turn(Component& owner, bool isRight, const std::function<TweenRef(int from, int to)>& createTween,
                std::function<void()> onFinished) {
    HOTFIX(Turn, owner, isRight, createTween, onFinished);
    const int count = static_cast<int>(slots.size());
    const int distance = isRight ? 1 : count - 1;  // in slots; the last slot is next to the first
    // Only `_group` is replaced in this copy. With four slots, a right turn takes slot 3 to (3 +
    // 1) % 4 = 0, and a left turn takes slot 0 to (0 + 3) % 4 = 3.
    std::vector<GroupInfo> next = slots;
    Sequence all(&owner);
    for (int from = 0; from < count; ++from) {
        const int to = (from + distance) % count;
        GroupInfo& slot = next[static_cast<std::size_t>(to)];
        slot._group = slots[static_cast<std::size_t>(from)]._group;
        all.At(0, createTween(from, to)).At(0, Tween::Scale(slot._group, slot._scale, kTurnSeconds).Ease(Ease::InQuad));
        // The draw order changes halfway through the turn. The group may be gone by then.
        all.At(kTurnSeconds / 2, [group = slot._group, order = slot._index] {
            if (group) group->SetOrder(order);
        });
    }
    all.OnEnd([this, next, onFinished] {
        // The slots come first, as `onFinished` works with Front(), which must already be the new
        // group.
        slots = next;
        onFinished();
    });
    m_turn = all;
}

void Ring::CreateShake(Component& owner) {
    HOTFIX(CreateShake, owner);
    if (_shake.Playing()) return;
    Sequence shakes(&owner);
    // The shake is tied to the group that is in front now, so it has to be killed before a turn.
    shakes.Wait(1.5).Then(Tween::ShakePos(Front()._group, 0.5, 10));
    shakes.Loops(-1);
    _shake = shakes;
}

bool Ring::KillShake() {
    HOTFIX(KillShake);
    if (!_shake.Playing()) return false;
    _shake.Kill();
    // A shake can be cut off at any point, so the group is put back on the position of its slot.
    Front()._group->SetLocalPos(Front()._pos);
    return true;
}

static bool IsDrag(Pointer::Kind kind) { return kind == Pointer::BeginDrag || kind == Pointer::Drag || kind == Pointer::EndDrag; }

template <class Carousel>
static void TurnAfterDrag(Carousel& ring, Pointer::Kind kind, const PointerData& data) {
    // Only the end of a drag turns the ring: pressed at x = 300 and released at 420, it turns
    // right. Released at the same x, it stays.
    if (kind == Pointer::EndDrag && data.at.x != data.pressedAt.x) ring.Move(data.at.x > data.pressedAt.x);
}

// ---- Ellipse: right, above, left, in front
static constexpr int kSlotDegrees = 90;  // angle between two slots

void Ellipse::Awake() {
    HOTFIX(Awake);
    mInstance = this;
    static constexpr float kScales[] = {0.8F, 0.6F, 0.8F, 1.2F};
    static constexpr int kOrders[] = {1, 0, 2, 3};
    for (std::size_t i = 0; i < m_group.size(); ++i) {
        const Ref<Node>& group = m_group[i];
        // Slot 3 is at 270 degrees: with the default radii it lies 100 below the centre, and it is
        // the largest and drawn last.
        const Vec3 position = getPosition(static_cast<float>(i) * kSlotDegrees, m_center->LocalPos());
        m_ginfo.slots.push_back({group, position, Vec3(kScales[i]), kOrders[i]});
        group->SetLocalScale(group->LocalScale() * Vec3(kScales[i], kScales[i], 1));
        group->SetLocalPos(position);
    }
    for (const Ring::GroupInfo& slot : m_ginfo.slots) slot._group->SetOrder(slot._index);
}

Vec3 Ellipse::getPosition(float angle, Vec3 centerposition) const {
    HOTFIX(getPosition, angle, centerposition);
    float turn = glm::radians(angle);
    return {centerposition.x + std::cos(turn) * m_widthR, centerposition.y + std::sin(turn) * m_heightR, 0};
}

void Ellipse::Move(bool isRight) {
    HOTFIX(Move, isRight);
    // Until a turn ends, the slots still hold the old places, so a second turn would start from
    // the wrong ones.
    if (m_ginfo.IsTurning()) return;
    m_ginfo.KillShake();
    auto along = [&](int from, int) {
        const int start = from * kSlotDegrees;
        const int step = isRight ? kSlotDegrees / 3 : -kSlotDegrees / 3;
        std::vector<Vec3> path;
        // Three points, 30 degrees apart, bend the path along the ellipse. From the front to the
        // right these are 300, 330 and 360 degrees. The angle needs no wrapping, as 360 gives the
        // same position as 0.
        for (int degrees : {start + step, start + 2 * step, start + 3 * step})
            path.push_back(getPosition(static_cast<float>(degrees), m_center->LocalPos()));
        return Tween::Path(m_ginfo.slots[static_cast<std::size_t>(from)]._group, path, Ring::kTurnSeconds).Ease(Ease::InQuad);
    };
    m_ginfo.Turn(*this, isRight, along, [this] { OpenEvent(); });
}

void Ellipse::LeftButtonEvent() {
    HOTFIX(LeftButtonEvent);
    Move(false);
}

void Ellipse::RightButtonEvent() {
    HOTFIX(RightButtonEvent);
    Move(true);
}

void Ellipse::OpenEvent() {
    HOTFIX(OpenEvent);
    m_ginfo.CreateShake(*this);
}

void Ellipse::CloseEvent() {
    HOTFIX(CloseEvent);
    m_ginfo.KillShake();
}

bool Ellipse::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return IsDrag(kind);
}

void Ellipse::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    TurnAfterDrag(*this, kind, data);
}

// ---- Ellipse2: slots as in the template; the last one is in front
void Ellipse2::Awake() {
    HOTFIX(Awake);
    mInstance = this;
    if (m_mat) speed = m_mat->Get<float>("_Speed");
    for (const Ref<Image>& image : m_group) {
        Node& picture = image->node();
        m_ginfo.slots.push_back({picture, picture.LocalPos(), Vec3(picture.LocalScale().x), picture.Order()});
        if (!m_mat) continue;
        // Each picture gets its own copy, so that SetSpeed can animate one alone. All stand still
        // until OpenEvent.
        image->material = m_mat->Copy();
        image->material->Set("_Speed", 0.0F);
    }
}

void Ellipse2::SetSpeed(float value) {
    HOTFIX(SetSpeed, value);
    Ref<Material> material = m_ginfo.Front()._group->Get<Image>()->material;
    if (material) material->Set("_Speed", value);
}

int Ellipse2::FrontCamp() const {
    HOTFIX(FrontCamp);
    // A name that does not start with a number gives 0.
    return std::atoi(m_ginfo.Front()._group->name.c_str());
}

void Ellipse2::Move(bool isRight) {
    HOTFIX(Move, isRight);
    // Sent before the check, so also for a press that is ignored during a turn.
    node().Send("PlaySound", {-1});
    if (m_ginfo.IsTurning()) return;
    // Must run before the turn, while Front() is still the picture whose shader is animated.
    CloseEvent();
    auto straight = [&](int from, int to) {
        const auto& slots = m_ginfo.slots;
        const Ref<Node>& picture = slots[static_cast<std::size_t>(from)]._group;
        const Vec3 target = slots[static_cast<std::size_t>(to)]._pos;
        const bool isInBack = from == 1 || from == 2;  // these pictures change slots immediately
        // Only the move is immediate: the scaling that Turn adds still takes kTurnSeconds.
        return Tween::LocalMove(picture, target, isInBack ? 0 : Ring::kTurnSeconds).Ease(Ease::InQuad);
    };
    m_ginfo.Turn(*this, isRight, straight, [this] { OpenEvent(); });
}

void Ellipse2::LeftButtonEvent() {
    HOTFIX(LeftButtonEvent);
    Move(false);
}

void Ellipse2::RightButtonEvent() {
    HOTFIX(RightButtonEvent);
    Move(true);
}

void Ellipse2::OpenEvent() {
    HOTFIX(OpenEvent);
    SetSpeed(speed);
    m_ginfo.CreateShake(*this);
    const int camp = FrontCamp();
    m_specIcon->SetActive(camp == 5);
    m_icon->SetActive(camp != 5);
    if (camp != 5) SetProphetTreeGroupIcon(m_icon, camp);
}

void Ellipse2::CloseEvent() {
    HOTFIX(CloseEvent);
    // OpenEvent starts shader and shake together, so without a shake there is no speed to reset.
    if (m_ginfo.KillShake()) SetSpeed(0);
}

bool Ellipse2::Takes(Pointer::Kind kind) const {
    HOTFIX(Takes, kind);
    return IsDrag(kind);
}

void Ellipse2::OnPointer(Pointer::Kind kind, PointerData& data) {
    HOTFIX(OnPointer, kind, data);
    TurnAfterDrag(*this, kind, data);
}
