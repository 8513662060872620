#include "core/Seams.h"

#include "hotpatch/Hotfix.h"

#define SEAM [[gnu::weak]] void
SEAM SysDialog::ShowMsgBox1(int err, Slot<> pressOK, int title) {
    HOTFIX_STATIC(SysDialog, ShowMsgBox1, err, pressOK, title);
}
SEAM SysDialog::ShowMsgBox2(int err, Slot<> pressOK, Slot<> pressCancel, int title) {
    HOTFIX_STATIC(SysDialog, ShowMsgBox2, err, pressOK, pressCancel, title);
}
SEAM TopTips::ShowTopTips(int err) { HOTFIX_STATIC(TopTips, ShowTopTips, err); }
SEAM GlobalUI::Reset() { HOTFIX_STATIC(GlobalUI, Reset); }
SEAM LoadScene::ChangeScene(std::string name, bool progress, bool isEnterGame) {
    HOTFIX_STATIC(LoadScene, ChangeScene, name, progress, isEnterGame);
}
