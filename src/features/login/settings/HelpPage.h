#pragma once
#include "data/tables/TaskTables.h"
#include "platform/scene/Component.h"

struct Button;
struct Image;
struct LoopList;
struct Text;
struct Toggle;
class UI_HelpWinItem;

enum class HelpTypeEnum { None, Help, FAQ };

// The help page: two lists of titles, and the text of the selected one.
class UI_HelpWin : public Component {
    FIELDS(UI_HelpWin, Component, mLoopListView, mHelpTog, mFAQTog, m_ScrollRectObj, m_Desc, m_HelpText)
public:
    static inline Ref<UI_HelpWin> Instance;
    Event<> OnGetSelectedHelpID;  // another title was selected
    int SelectedHelpID() const { return m_SelectedHelpID; }

    void InitHelpWin(int idx);
    void InitUI();
    // Shows the list of the toggle `go`, which is identified by its name. Templates may have one called "PlacardToggle".
    void ClickTogEvent(Ref<Node> go, bool val);
    void ClickTitleBtn(int ID);

    void Awake() override;

private:
    void ShowTab(HelpTypeEnum tab);
    void GetHelpData(HelpTypeEnum Type);
    void SetItemInfos();
    Ref<Component> OnGetItemByIndex(LoopList& list, int index);

    Ref<LoopList> mLoopListView;
    Ref<Toggle> mHelpTog, mFAQTog;
    Ref<Node> m_ScrollRectObj;
    Ref<Text> m_Desc, m_HelpText;
    int m_SelectedHelpID = 0;
    std::vector<Ptr<const helpData>> m_HelpData;  // the entries of the current tab
};

// A title in the list.
class UI_HelpWinItem : public Component {
    FIELDS(UI_HelpWinItem, Component, m_TitleItemBtn, m_Bg, m_SelectBg, m_Title)
public:
    Slot<int> OnSelectedItemObj;
    void SetItemData(const helpData& helpdata);
    void SetSelectHelp();

    void Awake() override;

private:
    void ClickBtn();

    Ref<Text> m_Title;
    Ref<Button> m_TitleItemBtn;
    int m_SelectItemId = 0;
    Ref<Image> m_Bg, m_SelectBg;
};
