/*
 * Fits window elements to the screen's aspect ratio. Awake stores the template's position, scale
 * and size, and each Resize computes from these instead of the current values, so repeated calls
 * don't add up. Start and Update compare a counter with that of the UI_AutoAspect above and call
 * Resize while it lags behind. UISplashScale stands apart: it scales once in Start, from the
 * canvas and texture sizes.
 */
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
    // Rises by one per call, so an element that is three refreshes behind is resized in three
    // successive calls, with the same result if the factors stay the same.
    ++m_refreshTimes;
}

void UIBgScale::Resize(const AspectFactors& factors) {
    HOTFIX(Resize, factors);
    float scale = factors.IsWider() ? factors.width / factors.height : factors.height / factors.width;
    node().SetLocalScale({scale * m_scale.x, scale * m_scale.y, m_scale.z});
}

void UIButtonScale::Resize(const AspectFactors& factors) {
    HOTFIX(Resize, factors);
    Vec3 position = m_pos;
    if (factors.IsWider()) position.x *= factors.width / factors.height;
    else position.y *= factors.height / factors.width;
    node().SetLocalPos(position);
}

void UIFixedScale::Resize(const AspectFactors& factors) {
    HOTFIX(Resize, factors);
    // A scale of 1 is applied too, which brings back the template's scale after an earlier
    // enlargement.
    float scale = 1;
    if (m_type == WidthFixed && factors.IsWider()) scale = factors.width / factors.height;
    if (m_type != WidthFixed && !factors.IsWider()) scale = factors.height / factors.width;
    node().SetLocalScale({scale * m_scale.x, scale * m_scale.y, m_scale.z});
}

void UIScrollViewScale::Resize(const AspectFactors& factors) {
    HOTFIX(Resize, factors);
    Layout* layout = node().GetLayout();
    if (!layout) return;
    const bool hasOneDirection = m_type == Horizontal || m_type == Vertical;
    const bool isWidened = hasOneDirection ? m_type == Horizontal : factors.IsWider();
    Vec2 size = m_size;
    if (isWidened) size.x *= factors.width / factors.height;
    else size.y *= factors.height / factors.width;
    layout->SetWidth(size.x);
    layout->SetHeight(size.y);
    const Vec2 growth = hasOneDirection ? size - m_size : Vec2(0);
    // Moves the list back by half its growth. A Horizontal list 400 wide with factors 1.25 and 1
    // becomes 500 wide and its x drops by 50. Lists without a single direction keep the template's
    // position.
    node().SetLocalPos(m_pos - Vec3(growth / 2.0F, 0));
}

void UISplashScale::Start() {
    HOTFIX(Start);
    Ref<CanvasScaler> scaler = node().Above<CanvasScaler>();
    Ref<RawImage> image = node().Get<RawImage>();
    if (!scaler || !image || !image->texture || image->texture->width <= 0 || image->texture->height <= 0) return;
    const Vec2 canvasPerTexture = scaler->reference / Vec2(image->texture->width, image->texture->height);
    // The larger ratio leaves no gap: a 1000 by 2000 reference and a 500 by 500 texture give 2 and
    // 4, so 4 is used.
    const float coveringScale = std::max(canvasPerTexture.x, canvasPerTexture.y);
    const AspectFactors factors = AspectFactors::Of(*scaler);
    const float widening = factors.IsWider() ? factors.width / factors.height : 1;
    const Vec3 original = node().LocalScale();
    const float scale = original.x * coveringScale * widening;
    node().SetLocalScale({scale, scale, original.z});
}
