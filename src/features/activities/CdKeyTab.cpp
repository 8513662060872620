/*
 * Sends a typed gift code together with the channel and then blocks the button for a countdown.
 * The countdown starts with the click and doesn't depend on the response, which the message
 * handler at the end shows as a tip.
 */
#include "features/activities/CdKeyTab.h"

#include "core/Global.h"
#include "net/MessageHandler.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "sdk/SDK.h"
#include "ui/Captions.h"
#include "ui/input/TypedText.h"
#include "ui/tips/TopTips.h"

template struct Registered<UI_WonderfulActivityCdKeyWin>;  // registers the class, which only its template uses

void UI_WonderfulActivityCdKeyWin::Awake() {
    HOTFIX(Awake);
    UI_ActivityPage::Awake();
    SetCaptions({{mDesc, 1225101}, {mBtnDesc, 1225102}});
    TypedText::Of(mCdKeyInput)->Write("");
    mBtn->onClick.Subscribe(this, &UI_WonderfulActivityCdKeyWin::ClickSendBtn);
}

void UI_WonderfulActivityCdKeyWin::ClickSendBtn() {
    HOTFIX(ClickSendBtn);
    NetGameManager::sendmsg(GAME_MSG_ID::REDEEM,
                            {{"redeemcode", TypedText::Of(mCdKeyInput)->Read()}, {"cid", SDK::current()->m_channel}});
    StartBtnWaitCount();
}

void UI_WonderfulActivityCdKeyWin::StartBtnWaitCount() {
    HOTFIX(StartBtnWaitCount);
    mCurWaitSec = mWaitSecond;
    // The direct call blocks the button at once, before the first scheduled call.
    UpdateWaitSec();
    Call(&UI_WonderfulActivityCdKeyWin::UpdateWaitSec, 1, 1);
}

void UI_WonderfulActivityCdKeyWin::UpdateWaitSec() {
    HOTFIX(UpdateWaitSec);
    // With mWaitSecond at 5, the direct call shows (5) and the scheduled ones (4) to (1). The next
    // one finds 0, enables the button, restores its caption and cancels the schedule.
    const bool over = mCurWaitSec <= 0;
    mBtn->interactable = over;
    mBtnDesc->text = over ? Global::GetString(1225102) : "(" + std::to_string(static_cast<int>(mCurWaitSec)) + ")";
    if (over) CancelCall(&UI_WonderfulActivityCdKeyWin::UpdateWaitSec);
    mCurWaitSec -= 1;
}

ON_MESSAGE(RedeemCode) { TopTips::ShowTopTips(msg["code"].As<int>()); }  // the code is the id of a text, also on success
