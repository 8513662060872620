/*
 * Forwards the part to the main window as the only argument.
 */
#include "ui/refresh/RefreshMain.h"

#include "ui/UIManager.h"

void RefreshMainWindow(RefreshMain part) { UIManager::RefreshUIForms(UIFormConst::MainUIPanel, {part}); }
