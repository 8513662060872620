#include "platform/ui/OneLine.h"

#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"
#include "platform/ui/Text.h"

template struct Registered<OneLine>;

void OneLine::Change(Vertices& vertices) {
    Ref<Text> text = node().Get<Text>();
    if (!text || !vertices.text || vertices.text->lines.size() < 2) return;
    float width = text->layout().Width(), wanted = text->PreferredWidth();
    auto line = std::make_shared<TextLayout>(LayText(text->text, {text->size * std::min(1.0F, width / wanted), text->lineGap, text->rich, 0}));
    vertices.all.clear();
    AddRuns(vertices, *line, text->layout().Area(), text->align, text->color);
    vertices.text = std::move(line);
}
