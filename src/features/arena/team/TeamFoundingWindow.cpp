/*
 * Collects a name and a minimum power and asks the server to create the team. Sending does not
 * close the window: OnUpdate does that once HasTeam() is true, whether the team is the player's
 * own new one or another.
 */
#include "features/arena/team/TeamFoundingWindow.h"

#include "core/ParseInt.h"
#include "features/arena/team/TeamArena.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "ui/Captions.h"
#include "ui/input/TypedText.h"
#include "ui/tips/TopTips.h"

void UI_Team3v3CreateTeamPanel::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_needAnimation = false;
    mCloseBtn->onClick.Subscribe(this, &UI_Team3v3CreateTeamPanel::CloseUIForm);
    mBuildBtn->onClick.Subscribe(this, &UI_Team3v3CreateTeamPanel::ClickBuildTeam);
    SetCaptions({{mTitile, 5445}, {mBtnDesc, 5445}, {mDesc1, 5444}, {mDesc2, 5443}});
}

void UI_Team3v3CreateTeamPanel::OnInitedData(const Args& data) {
    HOTFIX(OnInitedData, data);
    TypedText::Of(mBuildTeamName)->Write("");
    TypedText::Of(mNeedPowerLimit)->Write("1");
}

void UI_Team3v3CreateTeamPanel::OnUpdate() {  // another team may have accepted the player meanwhile
    HOTFIX(OnUpdate);
    if (HasTeam()) CloseUIForm();
}

// Text that gives no number and values below 1 both end as 1: "0" becomes 1, "250" stays 250.
static int ParsePower(const std::string& typed) { return std::max(ParseInt(typed).value_or(1), 1); }

void UI_Team3v3CreateTeamPanel::ClickBuildTeam() {
    HOTFIX(ClickBuildTeam);
    const std::string name = TypedText::Of(mBuildTeamName)->Read();
    // Only an empty name is stopped here, and the window stays open for another try.
    if (name.empty()) return TopTips::ShowTopTips(5438);
    NetGameManager::sendmsg(GAME_MSG_ID::ARENATEAMCREATE,
                            {{"name", name}, {"power", ParsePower(TypedText::Of(mNeedPowerLimit)->Read())}});
}
