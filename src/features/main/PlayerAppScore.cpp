/*
 * Fills a pop-up with its texts and connects its two buttons: both close the window, and
 * mReceiveBtn then also asks the platform's SDK for a review.
 */
#include "features/main/PlayerAppScore.h"

#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "sdk/SDK.h"

void PlayerAppScore::OnAwake() {
    HOTFIX(OnAwake);
    mInstance = this;
    UIType.UIFormType = UIFormType::PopUp;
    mBtnDescDefuse->text = Show(5429);
    mBtnDescReceive->text = Show(5430);
    mDesc->text = Show(5428);
    mDefuseBtn->onClick.Subscribe(this, &PlayerAppScore::ClickDefuse);
    mReceiveBtn->onClick.Subscribe(this, &PlayerAppScore::ClickReceive);
}

void PlayerAppScore::ClickDefuse() {
    HOTFIX(ClickDefuse);
    CloseUIForm();
}

void PlayerAppScore::ClickReceive() {
    HOTFIX(ClickReceive);
    CloseUIForm();
    SDK::current()->Review();
}
