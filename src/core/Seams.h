#pragma once
#include "platform/base/Event.h"
#include "ui/UIFormConst.h"

// Windows and scenes that are still to come. Whoever builds one of these classes takes it out here and includes its own
// header instead; its methods go before these as soon as they are there.
class SysDialog {
public:
    static void ShowMsgBox1(int err, Slot<> pressOK = {}, int title = -1);
    static void ShowMsgBox2(int err, Slot<> pressOK, Slot<> pressCancel, int title = -1);
};
class TopTips {
public:
    static void ShowTopTips(int err);
};
class GlobalUI {
public:
    static void Reset();
};
class LoadScene {
public:
    static void ChangeScene(std::string name, bool progress, bool isEnterGame);
};
