#include "ui/aspect/UIScales.h"

#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"

void UIFollowsAspect::Awake() {
    HOTFIX(Awake);
    m_pos = node().LocalPos();
    m_scale = node().LocalScale();
    if (Layout* layout = node().GetLayout()) m_size = layout->Size();
}
void UIFollowsAspect::Start() {
    HOTFIX(Start);
    Follow();
}
void UIFollowsAspect::Update() {
    HOTFIX(Update);
    Follow();
}
void UIFollowsAspect::Follow() {
    HOTFIX(Follow);
    if (!m_auto) m_auto = node().Above<UI_AutoAspect>();
    if (!m_auto || !m_auto->canvasScaler || m_refreshTimes >= m_auto->m_refreshTimes) return;
    Resize(AspectFactors::Of(*m_auto->canvasScaler));
    ++m_refreshTimes;
}

void UIBgScale::Resize(const AspectFactors& f) {
    HOTFIX(Resize, f);
    float k = f.Wider() ? f.a / f.b : f.b / f.a;
    node().SetLocalScale({k * m_scale.x, k * m_scale.y, m_scale.z});
}
void UIButtonScale::Resize(const AspectFactors& f) {
    HOTFIX(Resize, f);
    node().SetLocalPos(f.Wider() ? Vec3(f.a / f.b * m_pos.x, m_pos.y, m_pos.z) : Vec3(m_pos.x, f.b / f.a * m_pos.y, m_pos.z));
}
void UIFixedScale::Resize(const AspectFactors& f) {
    HOTFIX(Resize, f);
    float k = f.Wider() && m_type == WidthFixed ? f.a / f.b : !f.Wider() && m_type != WidthFixed ? f.b / f.a : 1;
    node().SetLocalScale({k * m_scale.x, k * m_scale.y, m_scale.z});
}
void UIScrollViewScale::Resize(const AspectFactors& f) {
    HOTFIX(Resize, f);
    Layout* layout = node().GetLayout();
    if (!layout) return;
    bool wide = m_type == Horizontal || (m_type != Vertical && f.Wider());
    Vec2 size = wide ? Vec2(f.a / f.b * m_size.x, m_size.y) : Vec2(m_size.x, f.b / f.a * m_size.y);
    layout->SetWidth(size.x);
    layout->SetHeight(size.y);
    Vec2 grown = m_type == HorizontalAndVertical ? Vec2(0) : size - m_size;
    node().SetLocalPos(m_pos - Vec3(grown / 2.0F, 0));
}

void UISplashScale::Start() {
    HOTFIX(Start);
    Ref<CanvasScaler> scaler = node().Above<CanvasScaler>();
    Ref<RawImage> picture = node().Get<RawImage>();
    if (!scaler || !picture || !picture->texture || picture->texture->width <= 0 || picture->texture->height <= 0) return;
    AspectFactors f = AspectFactors::Of(*scaler);
    Vec2 share = scaler->reference / Vec2(picture->texture->width, picture->texture->height);
    Vec3 scale = node().LocalScale();
    float k = std::max(share.x, share.y) * scale.x * (f.Wider() ? f.a / f.b : 1);
    node().SetLocalScale({k, k, scale.z});
}
