#include "ui/aspect/UIScales.h"

#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/Layout.h"

void UIAspectScale::Awake() {
    HOTFIX(Awake);
    m_pos = node().LocalPos();
    m_scale = node().LocalScale();
    if (Layout* layout = node().GetLayout()) m_size = layout->Size();
}

void UIAspectScale::Start() {
    HOTFIX(Start);
    ResizeIfNeeded();
}

void UIAspectScale::Update() {
    HOTFIX(Update);
    ResizeIfNeeded();
}

void UIAspectScale::ResizeIfNeeded() {
    HOTFIX(ResizeIfNeeded);
    if (!m_auto) m_auto = node().Above<UI_AutoAspect>();
    if (!m_auto || !m_auto->canvasScaler || m_refreshTimes >= m_auto->m_refreshTimes) return;
    Resize(AspectFactors::Of(*m_auto->canvasScaler));
    ++m_refreshTimes;
}

void UIBgScale::Resize(const AspectFactors& factors) {
    HOTFIX(Resize, factors);
    float scale = factors.IsWider() ? factors.width / factors.height : factors.height / factors.width;
    node().SetLocalScale({scale * m_scale.x, scale * m_scale.y, m_scale.z});
}

void UIButtonScale::Resize(const AspectFactors& factors) {
    HOTFIX(Resize, factors);
    node().SetLocalPos(factors.IsWider() ? Vec3(factors.width / factors.height * m_pos.x, m_pos.y, m_pos.z)
                                         : Vec3(m_pos.x, factors.height / factors.width * m_pos.y, m_pos.z));
}

void UIFixedScale::Resize(const AspectFactors& factors) {
    HOTFIX(Resize, factors);
    float scale = 1;
    if (m_type == WidthFixed && factors.IsWider()) scale = factors.width / factors.height;
    if (m_type == HeightFixed && !factors.IsWider()) scale = factors.height / factors.width;
    node().SetLocalScale({scale * m_scale.x, scale * m_scale.y, m_scale.z});
}

void UIScrollViewScale::Resize(const AspectFactors& factors) {
    HOTFIX(Resize, factors);
    Layout* layout = node().GetLayout();
    if (!layout) return;
    bool wide = m_type == Horizontal || (m_type != Vertical && factors.IsWider());
    Vec2 size = wide ? Vec2(factors.width / factors.height * m_size.x, m_size.y)
                     : Vec2(m_size.x, factors.height / factors.width * m_size.y);
    layout->SetWidth(size.x);
    layout->SetHeight(size.y);
    Vec2 grown = m_type == HorizontalAndVertical ? Vec2(0) : size - m_size;
    node().SetLocalPos(m_pos - Vec3(grown / 2.0F, 0));
}

void UISplashScale::Start() {
    HOTFIX(Start);
    Ref<CanvasScaler> scaler = node().Above<CanvasScaler>();
    Ref<RawImage> image = node().Get<RawImage>();
    if (!scaler || !image || !image->texture || image->texture->width <= 0 || image->texture->height <= 0) return;
    AspectFactors factors = AspectFactors::Of(*scaler);
    Vec2 share = scaler->reference / Vec2(image->texture->width, image->texture->height);
    Vec3 scale = node().LocalScale();
    float size = std::max(share.x, share.y) * scale.x * (factors.IsWider() ? factors.width / factors.height : 1);
    node().SetLocalScale({size, size, scale.z});
}
