#include "features/main/OpensAt.h"

#include "data/PlayerData.h"
#include "platform/motion/Tween.h"
#include "platform/ui/Canvas.h"

void OpensAt::Awake() {
    HOTFIX(Awake);
    m_group = node().GetOrAdd<GroupAlpha>();
    Show(Player().m_level >= level);
}
void OpensAt::Update() {
    HOTFIX(Update);
    const bool open = Player().m_level >= level;
    if (open == m_open) return;
    Show(open);
    if (open) SpringUp();
}
void OpensAt::Show(bool open) {
    HOTFIX(Show, open);
    m_open = open;
    m_group->Show(open);
    if (takesTaps) m_group->interactable = m_group->blocksHits = true;
}
void OpensAt::SpringUp() {
    HOTFIX(SpringUp);
    const Vec3 size = node().LocalScale();
    node().SetLocalScale(Vec3(0));
    Tween::Scale(node(), size, 0.6).Ease(Ease::OutBack).Delay(0.4);
}
