/*
 * Declares the ranking window and its row, which serves both the listed guilds and the player's
 * own.
 */
#pragma once
#include "ui/UIBaseForm.h"
#include "ui/UIBaseItem.h"

// A declaration is enough here, because the type is only passed by reference.
struct GuildRankInfo;

// A guild in the ranking.
class UI_GuildBattleRankItem : public UIBaseItem {
    FIELDS(UI_GuildBattleRankItem, UIBaseItem, m_Rank, m_Server, m_GuildName, m_Integral, m_IntegralDes, m_Rank1, m_Rank2,
           m_Rank3, m_GuildIcon)
public:
    void ShowRankInfo(const GuildRankInfo& mrankinfo);

    void Awake() override;

private:
    Ref<Text> m_Rank, m_Server, m_GuildName, m_Integral, m_IntegralDes;
    Ref<Image> m_Rank1, m_Rank2, m_Rank3, m_GuildIcon;
};

// The ranking of the guilds by points, with the player's own guild above the list.
class UI_GuildBattleRankPanel : public UIBaseForm {
    FIELDS(UI_GuildBattleRankPanel, UIBaseForm, mLoopListView, mCloseBtn, m_MyRankItem, m_Title)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnReconnect() override;

private:
    // Used on opening and after a reconnect, when an earlier response may have been lost.
    void RequestRanks();
    // Callback of mLoopListView. The index counts from 0 within the stored guild list.
    Ref<Component> GetRank(LoopList& list, int index);

    Ref<LoopList> mLoopListView;
    Ref<Button> mCloseBtn;
    Ref<UI_GuildBattleRankItem> m_MyRankItem;
    Ref<Text> m_Title;
};
