#pragma once
#include "platform/ui/Graphic.h"

// Of several pictures or materials asked for the same element the latest request wins, whichever arrives first.
class PictureRequests {
public:
    int Request() {
        m_awaited = true;
        return ++m_last;
    }
    bool Latest(int ticket) const { return ticket == m_last; }
    bool Awaited() const { return m_awaited; }  // the latest is still on its way
    void Settle() {  // nothing is any more; whatever else comes is dropped
        m_awaited = false;
        ++m_last;
    }

private:
    int m_last = 0;
    bool m_awaited = false;
};

struct Image : Graphic {
    FIELDS(Image, Graphic, sprite)
    OPTIONAL_FIELDS(Image, mode, fill, fillFrom)
    METHODS(Image, SetSprite, SetFill, Fill, NativeSize)
public:
    enum Mode { Simple, Sliced, Tiled, Filled };
    enum From { FromLeft, FromRight, FromBottom, FromTop, Around };  // Around: clockwise from the top

    Ref<Sprite> sprite;  // to read; SetSprite sets it. None: a plain plate, or nothing as long as the first is on its way
    Mode mode = Simple;
    From fillFrom = FromLeft;

    void SetSprite(Ref<Sprite> picture);  // now, and drops what is on its way
    float Fill() const { return fill; }
    void SetFill(float share);  // 0..1, of a filled picture
    void NativeSize();  // takes the sprite's size

    int Request() { return m_requests.Request(); }  // a ticket for a picture that will arrive later
    void Arrived(int ticket, Ref<Sprite> picture);  // drops all but the latest
    PictureRequests materialRequests;

    void Build(Vertices& to) override;

private:
    float fill = 1;
    PictureRequests m_requests;
};

struct RawImage : Graphic {
    FIELDS(RawImage, Graphic, texture)
    OPTIONAL_FIELDS(RawImage, area)
    METHODS(RawImage, SetTexture)
public:
    Ref<Texture> texture;
    Rect area{0, 0, 1, 1};  // the part of the texture that is shown

    void SetTexture(Ref<Texture> picture);  // now, and drops what is on its way
    int Request() { return m_requests.Request(); }
    void Arrived(int ticket, Ref<Texture> picture);

    void Build(Vertices& to) override;

private:
    PictureRequests m_requests;
};
