#include "platform/ui/Text.h"

#include "platform/scene/Node.h"
#include "platform/ui/Layout.h"
#include "platform/ui/TextLayout.h"

template struct Registered<Text>;
template struct Registered<AdvancedText>;
template struct Registered<Outline>;

const std::shared_ptr<const TextLayout>& Text::Lines() const {
    if (!m_lines) m_lines = std::make_shared<TextLayout>();
    return m_lines;
}
float Text::PreferredWidth() const { return static_cast<float>(text.size()) * size / 2; }
float Text::PreferredHeight() const { return size; }
float Text::FitHeight() {
    layout().SetHeight(PreferredHeight());
    return layout().Height();
}
std::string Text::Plain(const std::string& text) { return text; }
void Text::Build(Vertices& to) { to.text = Lines(); }
void AdvancedText::Build(Vertices& to) { Text::Build(to); }
void Outline::Change(Vertices&) {}
