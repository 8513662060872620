/*
 * Shows a title and a text that the caller supplies. Awake looks up the nodes by their paths, so
 * it has to run before SetInstructions, which opens the panel and fills it. Hiding switches off
 * only the child canvas; the component's own node stays active, and mInstance can be used to open
 * the panel again.
 */
#include "features/main/UI_InstructionsPanel.h"

#include "platform/ui/Text.h"
#include "ui/input/UIEventTrigger.h"

void UI_InstructionsPanel::Awake() {
    HOTFIX(Awake);
    mInstance = this;
    const std::string mask = "DynamicInfosCanvas/Mask";
    mChildWin = node().Child("DynamicInfosCanvas");
    mCloseObj = node().Child(mask);
    mTitle = node().Child(mask + "/Background/TitleDesc")->Get<Text>();
    mContent = node().Child(mask + "/Background/RectScroll/ViewPort/Content")->Get<Text>();
}

void UI_InstructionsPanel::Start() {
    HOTFIX(Start);
    UIEventTrigger::Get(mCloseObj)->onClick = {this, &UI_InstructionsPanel::Hide};
}

void UI_InstructionsPanel::SetInstructions(std::string title, std::string desc) {
    HOTFIX(SetInstructions, title, desc);
    Show();
    mTitle->text = title;
    mContent->text = desc;
}

void UI_InstructionsPanel::Show() {
    HOTFIX(Show);
    // Moves the panel behind its last sibling in the order of nodes, since later siblings are
    // drawn on top.
    node().ToLast();
    mChildWin->SetActive(true);
}

void UI_InstructionsPanel::Hide() {
    HOTFIX(Hide);
    mChildWin->SetActive(false);
}
