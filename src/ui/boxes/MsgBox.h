#pragma once
#include "ui/UIBaseForm.h"

struct S_Role;
class UI_CrystalItemCell;
class UI_HeroHeadGridItem;
class UI_ItemCellWithCamp;

// The message box of the game: a question, a message, or one or two things that the player has received. It closes before it
// calls back, so that the callback can open the next one. The window's first argument chooses its content:
//
//     Message, text id, OK, title id, item or hero id, amount, is an item (true), hero, a tap outside counts as OK (false)
//     Question, text id, OK, cancel
//     TwoItems, OK, title id, item ids, amounts
//     QuestionText, text, OK, cancel
//
// A Message with an amount does not show its text.
class MsgBox : public UIBaseForm {
    FIELDS(MsgBox, UIBaseForm, m_Des, m_Title, m_ItemNum, m_ok, m_cancel, m_okone, m_CancelBtn, m_OkBtn, m_OneOkBtn, m_CloseBtn,
           m_MaskBtn, m_ButtonObj, m_ItemObj, m_RoleObj, m_ItemObj1, mCrystalItem, mRoleHead, mItemCellList)
public:
    enum Content { Message, Question, TwoItems, QuestionText };
    static inline Ref<MsgBox> Instance;

    void ShowMsgBox1(int err, Slot<> pressOK, int TitleID, int tabId, std::int64_t ItemNum, bool isItem, Shared<S_Role> role,
                     bool showMaskBtn);
    void ShowMsgBox2(int err, Slot<> pressOK, Slot<> pressCancel);
    void ShowMsgBox2String(std::string err, Slot<> pressOK, Slot<> pressCancel);
    void ShowTwoItemMsgBox(Slot<> pressOK, int TitleID, std::vector<int> ItemIdList, std::vector<int> ItemNumList);
    void CloseMsgBox();

    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void Start() override;

private:
    void ShowTexts(const std::string& text, const std::string& title);
    void ShowItem(int id);
    void ShowRole(int tabId, Shared<S_Role> role);
    void ShowButton(bool maskToo);
    void CloseAndCall(Slot<> callback);
    void OkBtnClick();
    void CancelBtnClick();
    void OneOkBtnClick();
    void clickItem(int tabid);

    Ref<Text> m_Des, m_Title, m_ItemNum, m_ok, m_cancel, m_okone;
    Ref<Button> m_CancelBtn, m_OkBtn, m_OneOkBtn, m_CloseBtn, m_MaskBtn;
    Ref<Node> m_ButtonObj, m_ItemObj, m_RoleObj, m_ItemObj1;
    Ref<UI_CrystalItemCell> mCrystalItem;
    Ref<UI_HeroHeadGridItem> mRoleHead;
    std::array<Ref<UI_ItemCellWithCamp>, 2> mItemCellList;
    Slot<> m_Onepressok, m_pressOK, m_pressCancel;
};

// Asks a question with two answers. Ignored while another message box is open.
void Ask(int text, Slot<> yes, Slot<> no = {});
void Ask(std::string text, Slot<> yes, Slot<> no = {});

// Shows an item, a crystal or a kind of hero that the player has just received.
void ShowNewItem(int id, int amount);
void ShowNewHero(int tabId, int amount);
