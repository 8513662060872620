#pragma once
#include "platform/ui/Graphic.h"

// Tracks asynchronous requests for the picture or material of one element. Only the result of the latest request is used, in
// whatever order the results arrive.
class PictureRequests {
public:
    int Request() {
        m_awaited = true;
        return ++m_last;
    }
    bool Latest(int ticket) const { return ticket == m_last; }
    bool Awaited() const { return m_awaited; }  // the latest request is still pending
    void Settle() {  // cancels all requests: later results are ignored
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

    Ref<Sprite> sprite;  // set it by SetSprite. If empty, a plain rectangle is drawn, or nothing while a request is pending
    Mode mode = Simple;
    From fillFrom = FromLeft;

    void SetSprite(Ref<Sprite> picture);  // also cancels pending requests
    float Fill() const { return fill; }
    void SetFill(float share);  // 0..1, used in the mode Filled
    void NativeSize();  // resizes the node to the sprite's size

    int Request() { return m_requests.Request(); }  // returns the ticket for a picture that is being loaded
    void Arrived(int ticket, Ref<Sprite> picture);  // sets the picture if the ticket is the latest one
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

    void SetTexture(Ref<Texture> picture);  // also cancels pending requests
    int Request() { return m_requests.Request(); }
    void Arrived(int ticket, Ref<Texture> picture);

    void Build(Vertices& to) override;

private:
    PictureRequests m_requests;
};
