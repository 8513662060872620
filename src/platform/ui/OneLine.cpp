#include "platform/ui/OneLine.h"

#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"

template struct Registered<OneLine>;

// Builds the text again at a smaller size, which includes the shadow or outline of an AdvancedText.
void OneLine::Change(Vertices& vertices) {
    Ref<Text> text = node().Get<Text>();
    if (!text || !vertices.text || vertices.text->lines.size() < 2) return;
    const float share = text->layout().Width() / text->PreferredWidth();
    if (share >= 1) return;  // the text itself contains line breaks
    const float size = text->size;
    text->size = size * share * 0.999F;  // a little less, so that rounding errors cannot wrap it again
    vertices.all.clear();
    text->Build(vertices);
    text->size = size;
}
