#pragma once
#include "ui/UIBaseForm.h"

// The window to share one of the player's heroes in the world or guild channel. Its argument is the hero's id.
class ChatShare : public UIBaseForm {
    FIELDS(ChatShare, UIBaseForm, mWorldBtn, mGuildBtn, mCloseBtn, m_Title, mWorldDesc, mGuildDesc)
    OPTIONAL_FIELDS(ChatShare, mRoleGuid)
public:
    std::int64_t mRoleGuid = 0;

    void OnAwake() override;
    void OnInitedData(const Args& data) override;

private:
    void Share(int channel);

    Ref<Button> mWorldBtn, mGuildBtn, mCloseBtn;
    Ref<Text> m_Title, mWorldDesc, mGuildDesc;
};
