#include "ui/LanguageText.h"

#include "core/Global.h"
#include "platform/scene/Node.h"
#include "platform/ui/Text.h"

template struct Registered<LanguageText>;

void LanguageText::Awake() {
    HOTFIX(Awake);
    node().Get<Text>()->text = Global::GetString(id);
}
