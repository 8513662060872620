#include "ui/refresh/RefreshMain.h"

#include "ui/UIManager.h"

void RefreshMainWindow(RefreshMain what) { UIManager::RefreshUIForms(UIFormConst::MainUIPanel, {what}); }
