/*
 * Shows the chosen option in a label and, on a click, builds a temporary list of buttons, one per
 * option, on a canvas of its own. A click on a button closes the list and hands its index to
 * SetValue, which refreshes the label and raises onChange. m_list refers to the open list and is
 * empty while there is none, so repeated calls of Open or Close do no harm.
 */
#include "platform/ui/Dropdown.h"

#include "platform/ui/Button.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/EventSystem.h"
#include "platform/ui/Image.h"
#include "platform/ui/MakePart.h"
#include "platform/ui/Text.h"

template struct Registered<Dropdown>;

void Dropdown::Awake() {
    if (!label) {
        label = MakePart<Text>(node(), "Label", 8);
        label->hits = false;
    }
    Show();
}

void Dropdown::SetValue(int to) {
    // Without options the upper bound becomes 0 instead of -1, which keeps the range valid; with
    // three options, 7 becomes 2.
    to = std::clamp(to, 0, std::max(0, static_cast<int>(options.size()) - 1));
    if (to == value) return;
    value = to;
    Show();
    onChange.Raise(value);
}

void Dropdown::Show() {
    // A negative value turns into a huge index, which the range check below rejects as well.
    auto i = static_cast<std::size_t>(value);
    if (label && i < options.size() && label->text != options[i]) label->text = options[i];
}

static void AddOption(Dropdown& to, Node& list, int i, float height) {
    static constexpr Color kChosen{0.45F, 0.52F, 0.65F, 1}, kOther{0.3F, 0.36F, 0.48F, 1};
    Ref<Button> button = MakePart<Button>(list, to.options[static_cast<std::size_t>(i)]);
    Layout& buttonLayout = button->layout();
    buttonLayout.anchorMin.y = buttonLayout.pivot.y = 1;
    // Rows are placed downwards from the top edge: with a height of 30, row 2 sits at -60.
    buttonLayout.at.y = -height * static_cast<float>(i);
    buttonLayout.size.y = height;
    button->node().Add<Image>()->color = i == to.Value() ? kChosen : kOther;
    Ref<Text> text = MakePart<Text>(button->node(), "Text", 8);
    text->text = to.options[static_cast<std::size_t>(i)];
    text->hits = false;
    button->onClick.Subscribe(&to, [&to, i] {
        // Closed first, so that handlers of onChange already find the list gone.
        to.Close();
        to.SetValue(i);
    });
}

void Dropdown::Open() {
    if (m_list || options.empty()) return;
    float height = layout().Height();
    Ref<Canvas> below = node().Above<Canvas>();
    Ref<Canvas> canvas = MakePart<Canvas>(node(), "Options");  // drawn in front of the control's neighbours
    canvas->ownOrder = true;
    canvas->order = (below ? below->order : 0) + 10;
    m_list = canvas->node();
    Layout& listLayout = canvas->layout();
    listLayout.anchorMax.y = 0;
    listLayout.pivot.y = 1;
    listLayout.size.y = height * static_cast<float>(options.size());
    for (int i = 0; i < static_cast<int>(options.size()); ++i) AddOption(*this, *m_list, i, height);
    // Being selected is what brings the Deselect that closes the list on a press elsewhere.
    EventSystem::Current()->selected = node();
}

void Dropdown::Close() {
    if (Ref<Node> list = std::exchange(m_list, {})) list->Destroy();
}

bool Dropdown::Takes(Pointer::Kind kind) const {
    return kind == Pointer::Click || kind == Pointer::Select || kind == Pointer::Deselect;
}

void Dropdown::OnPointer(Pointer::Kind kind, PointerData&) {
    if (kind == Pointer::Deselect || (kind == Pointer::Click && m_list)) Close();
    else if (kind == Pointer::Click && Usable()) Open();
}
