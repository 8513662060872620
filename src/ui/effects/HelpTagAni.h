#pragma once
#include "platform/motion/Tween.h"
#include "platform/scene/Node.h"

struct Image;

// Highlights the selected tab and lets two ornaments slide into place.
class HelpTagAni : public Component {
    FIELDS(HelpTagAni, Component)
    OPTIONAL_FIELDS(HelpTagAni, mSelectedIcon, moveIcon1, moveIcon2)
public:
    void SetBtnState(bool isShow);

private:
    Ref<Image> mSelectedIcon;
    Ref<Node> moveIcon1, moveIcon2;
};
