#pragma once
#include "ui/UIBaseItem.h"

class UI_WonderfulActivityItemCell;

// The panel in the main window that shows the current main task, its reward, and the progress of all main tasks. The main window
// calls its methods by name, through Node::Send.
class UI_MainTaskPreTips : public UIBaseItem {
    FIELDS(UI_MainTaskPreTips, UIBaseItem, m_TipBgImg, m_TipsBtn, m_JumpBtn, m_TotalProgressText, m_ContentTitleText,
           m_ContentProgressText, m_ProgressImage, m_PreTaskParent, m_RedPointObj, m_ItemRedPointObj, mTipPostTx, IdleTx,
           m_AwardItem)
    OPTIONAL_FIELDS(UI_MainTaskPreTips, m_TipPreImg, m_TipPostImg, mTxlist)
public:
    void RefreshTaskTips();
    void ShowTxGameObjs();
    void HideTxGameObjs();

    void Awake() override;
    void Start() override;

private:
    void ShowBackground();
    void ShowTask();
    void OnTipsBtnClick();
    void OnJumpBtnClick();

    Ref<Sprite> m_TipPreImg;  // the background while there are tasks
    Ref<Sprite> m_TipPostImg;  // the background after the last task
    Ref<Image> m_TipBgImg, m_ProgressImage;
    Ref<Button> m_TipsBtn, m_JumpBtn;
    Ref<Text> m_TotalProgressText, m_ContentTitleText, m_ContentProgressText;
    Ref<Node> m_PreTaskParent;  // the current task
    Ref<Node> m_RedPointObj;  // the big reward is ready
    Ref<Node> m_ItemRedPointObj;  // the current task's reward is ready
    Ref<Node> mTipPostTx;  // effect after the last task
    Ref<Node> IdleTx;  // effect while there is no reward to collect, but not during the guide
    std::vector<Ref<Node>> mTxlist;  // effects that are hidden together with those of the main window
    Ref<UI_WonderfulActivityItemCell> m_AwardItem;
    int m_shownTask = 0;  // the task whose reward is shown
};
