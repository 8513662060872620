#pragma once
#include "ui/UIBaseForm.h"

struct InputField;
class UI_HeroTeamHeadItem;

enum class RefreshPlayerInfo { Head, UI, Values };  // Values: stays on the current page; the others return to the first one

// Shows the player's name, level and experience. The player can change the name, for diamonds, and choose an avatar ("head") from
// all heroes ever owned.
class UI_PlayerInfoPanel : public UIBaseForm {
    FIELDS(UI_PlayerInfoPanel, UIBaseForm, m_PlayerName, m_PlayerID, m_PlayerLv, m_PlayerExp, Slider, m_PlayerIcon,
           m_PlayerHeadFrame, m_CampType, m_VIPIcon, m_HeadRedPoint, m_PlayerTitle, m_NewPlayerTitle, m_HeadListTitle, m_tipsDesc,
           m_Placeholder, m_Ok, m_NeedDiamondNum, m_PlayerInfo, m_ModificationName, m_ChangeHeadObj, m_PlayerNameInput,
           m_ChangeBtn, m_ChangeCloseBtn, m_ChangeNameBtn, m_ChangeHeadBtn, m_ChangeHeadCloseBtn, m_CloseBtn, m_HeroHeadListView)
public:
    static inline Ref<UI_PlayerInfoPanel> mInstance;
    static constexpr int mItemCountPerRow = 6;

    void OnAwake() override;
    void Start() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    void BindButtons();
    void OpenWin();
    void ShowPlayerInfo();
    void ShowExperience();
    void ShowPlayerName();
    void RefreshHeadRedPoint();
    void ShowPage(const Ref<Node>& page);

    void ChangeBtnOnclick();
    void ChangeBtnClose();
    void ChangeNameOnClick();
    void ChangeHeadOnClick();
    void ChangeHeadClose();

    void UpdateScrollData();
    void ShowHead(UI_HeroTeamHeadItem& cell, int index);
    void ChangeHeadOnClick(int headid, Ref<Node> trs);

    Ref<Text> m_PlayerName, m_PlayerID, m_PlayerLv, m_PlayerExp;
    Ref<::Slider> Slider;  // the experience
    Ref<Image> m_PlayerIcon, m_PlayerHeadFrame, m_CampType, m_VIPIcon, m_HeadRedPoint;
    Ref<Text> m_PlayerTitle, m_NewPlayerTitle, m_HeadListTitle, m_tipsDesc, m_Placeholder, m_Ok, m_NeedDiamondNum;
    Ref<Node> m_PlayerInfo, m_ModificationName, m_ChangeHeadObj;  // the three pages
    Ref<InputField> m_PlayerNameInput;
    Ref<Button> m_ChangeBtn, m_ChangeCloseBtn, m_ChangeNameBtn, m_ChangeHeadBtn, m_ChangeHeadCloseBtn, m_CloseBtn;
    Ref<LoopList> m_HeroHeadListView;
};
