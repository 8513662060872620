/*
 * Fills the list of paired guilds from the player's war data and starts the countdown.
 * ShowFinalDetailsInfo sets the number of rows, and GetPair fills each row by its index. Nothing
 * is copied, so both read the list as it is at that moment.
 */
#include "features/guild/war/ComingRound.h"

#include "data/GameConfigData.h"
#include "data/PlayerData.h"
#include "features/guild/GuildFlags.h"
#include "platform/ui/Image.h"
#include "platform/ui/LoopList.h"
#include "ui/Captions.h"

static const OutSixteen& Round() { return Player().mBattlehallBaseInfo.m_outSixteen; }

void UI_GuildBattleFinalDetailsPanel::Awake() {
    HOTFIX(Awake);
    SetCaptions({{m_CountDownText, 1201}, {m_TitleDes, 1221}});
}

void UI_GuildBattleFinalDetailsPanel::ShowFinalDetailsInfo() {
    HOTFIX(ShowFinalDetailsInfo);
    ShowCountdown(GameConfigData::GuildWarFinalDetailsTime, m_CountDown);
    // GetPair looks up the list again for each row, so Init must run again whenever the list
    // changes; at() throws for an index past its end.
    m_LoopListView->Init(static_cast<int>(Round().m_battleGuildList.size()), {this, &UI_GuildBattleFinalDetailsPanel::GetPair});
}

Ref<Component> UI_GuildBattleFinalDetailsPanel::GetPair(LoopList& list, int index) {
    HOTFIX(GetPair, list, index);
    auto row = list.NewRow<UI_GuildBattleFinalDetailsItem>("Item");
    row->ShowInfo(Round().m_battleGuildList.at(static_cast<std::size_t>(index)));
    return row;
}

void UI_GuildBattleFinalDetailsItem::Awake() {
    HOTFIX(Awake);
    SetCaptions({{mAtkEmptyTips, 1200}, {mDefEmptyTips, 1200}});
}

namespace {
struct Side {
    const Ref<Node>& content;
    const Ref<Text>& name;
    const Ref<Text>& server;
    const Ref<Image>& flag;
    const Ref<Text>& noGuild;
};
}  // namespace

static void ShowSide(UIBaseElement& row, const GuildInfo& guild, const Side& side) {
    // The icon decides whether the place is taken: with icon 0 the content is hidden and the text
    // for an empty place appears. Both are set each time, so a row can change from one state to
    // the other.
    const bool exists = guild.m_Icon > 0;
    side.content->SetActive(exists);
    side.noGuild->SetActive(!exists);
    side.name->text = guild.m_Name;
    side.server->text = guild.m_Sname;
    ShowGuildFlag(row, side.flag, guild.m_Icon);
}

void UI_GuildBattleFinalDetailsItem::ShowInfo(const BattleGuildList& pair) {
    HOTFIX(ShowInfo, pair);
    ShowSide(*this, pair.m_AtkInfo, {mAtkObj, mAtkName, mAtkServer, mAtkIcon, mAtkEmptyTips});
    ShowSide(*this, pair.m_DefInfo, {mDefObj, mDefName, mDefServer, mDefIcon, mDefEmptyTips});
}
