#include "platform/ui/Image.h"

#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"

template struct Registered<Image>;
template struct Registered<RawImage>;

void Image::SetSprite(Ref<Sprite> picture) {
    m_requests.Request();
    sprite = std::move(picture);
}
void Image::Arrived(int ticket, Ref<Sprite> picture) {
    if (m_requests.Latest(ticket)) sprite = std::move(picture);
}
void Image::SetFill(float share) { fill = share > 0 ? std::min(share, 1.0F) : 0; }  // what is no number is 0
void Image::NativeSize() {
    if (!sprite) return;
    layout().SetWidth(sprite->Size().x);
    layout().SetHeight(sprite->Size().y);
}
void Image::Build(Vertices& to) { to.Add(layout().Area(), color); }

void RawImage::SetTexture(Ref<Texture> picture) {
    m_requests.Request();
    texture = std::move(picture);
}
void RawImage::Arrived(int ticket, Ref<Texture> picture) {
    if (m_requests.Latest(ticket)) texture = std::move(picture);
}
void RawImage::Build(Vertices& to) {
    to.picture = texture;
    to.Add(layout().Area(), color, area);
}
