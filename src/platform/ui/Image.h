#pragma once
#include "platform/ui/Graphic.h"

// Tracks asynchronous requests for the picture or material of one element. Only the result of the latest request is used, in
// whatever order the results arrive.
class ImageRequests {
public:
    int Request() {
        m_pending = true;
        return ++m_lastTicket;
    }
    bool IsLatest(int ticket) const { return ticket == m_lastTicket; }
    bool IsPending() const { return m_pending; }
    void Cancel() {  // the results are ignored
        m_pending = false;
        ++m_lastTicket;
    }

private:
    int m_lastTicket = 0;
    bool m_pending = false;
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
    void OnLoaded(int ticket, Ref<Sprite> picture);  // sets the picture if the ticket is the latest one
    ImageRequests materialRequests;

    void Build(Vertices& to) override;

private:
    float fill = 1;
    ImageRequests m_requests;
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
    void OnLoaded(int ticket, Ref<Texture> picture);

    void Build(Vertices& to) override;

private:
    ImageRequests m_requests;
};
