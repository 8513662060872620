#include "platform/ui/TextPrompt.h"

#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/MakePart.h"
#include "platform/ui/Text.h"

template struct Registered<TextPrompt>;

static void PlaceAt(Layout& layout, Vec2 at, Vec2 size) {
    layout.anchorMin = layout.anchorMax = {.5F, .5F};
    layout.at = at;
    layout.size = size;
}

Ref<TextPrompt> TextPrompt::Open(const std::string& text, Slot<std::string> done) {
    Ref<Node> root = Node::Make("TextPrompt");
    Ref<Canvas> canvas = root->Add<Canvas>();
    canvas->order = 30000;  // in front of everything else
    canvas->alwaysInput = true;
    Ref<TextPrompt> prompt = root->Add<TextPrompt>();
    prompt->m_done = std::move(done);
    MakePart<Image>(*root, "Shade")->color = {0, 0, 0, 0.7F};

    Ref<Image> back = MakePart<Image>(*root, "Field");
    back->color = {0.2F, 0.25F, 0.35F, 1};
    PlaceAt(back->layout(), {0, 40}, {800, 70});
    prompt->field = back->node().Add<InputField>();
    prompt->field->SetValue(text);

    Ref<Image> face = MakePart<Image>(*root, "Confirm");
    face->color = {0.35F, 0.42F, 0.55F, 1};
    PlaceAt(face->layout(), {0, -60}, {240, 70});
    Ref<Button> confirm = face->node().Add<Button>();
    confirm->onClick.Subscribe(prompt, &TextPrompt::Confirm);
    Ref<Text> caption = MakePart<Text>(confirm->node(), "Text");
    caption->text = "OK";
    caption->hits = false;

    prompt->field->Focus();
    return prompt;
}

void TextPrompt::Confirm() {
    std::string text = field ? field->Value() : "";
    Slot<std::string> done = std::move(m_done);
    node().Destroy();
    done.Call(text);
}
