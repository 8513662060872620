/*
 * Replaces the content of the node's Text with the string for `id`, once, when the component
 * awakes.
 */
#include "ui/LanguageText.h"

#include "core/Global.h"
#include "core/Utility.h"
#include "platform/scene/Node.h"
#include "platform/ui/Text.h"

template struct Registered<LanguageText>;

void LanguageText::Awake() {
    HOTFIX(Awake);
    node().Get<Text>()->text = Utility::WithLineBreaks(Global::GetString(id));
}
