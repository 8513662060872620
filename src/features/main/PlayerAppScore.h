/*
 * Declares a pop-up with two buttons and three texts, whose current instance is available through
 * mInstance once OnAwake has run.
 */
#pragma once
#include "ui/UIBaseForm.h"

// Asks the player once to rate the game.
class PlayerAppScore : public UIBaseForm {
    FIELDS(PlayerAppScore, UIBaseForm, mDefuseBtn, mReceiveBtn, mBtnDescDefuse, mBtnDescReceive, mDesc)
public:
    static inline Ref<PlayerAppScore> mInstance;

    void OnAwake() override;

private:
    void ClickDefuse();
    void ClickReceive();

    Ref<Button> mDefuseBtn, mReceiveBtn;
    Ref<Text> mBtnDescDefuse, mBtnDescReceive, mDesc;
};
