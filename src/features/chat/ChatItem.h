#pragma once
#include "features/chat/ChatBubble.h"

// A message in the world channel, in the guild channel or between friends. It can be translated. A message between friends may
// invite the player to a team of the team arena.
class UI_ChatItem : public ChatBubble {
    FIELDS(UI_ChatItem, ChatBubble)
    OPTIONAL_FIELDS(UI_ChatItem, m_TeamBtn, m_TeamBtnTxt, m_TranslateBtn)
public:
    void SetItemUI(Shared<ChatOne> chat, int index);
    void SetFriendChatItemUI(Shared<FriendChatOne> chat, int index);

    void Awake() override;

private:
    void ShowText(const std::string& text, int index);
    void ShowButtons(bool canTranslate, bool isInvitation);
    void SetContentText(const std::string& text);
    void FitBubble(bool isInvitation);
    void TeamClick();
    void TranslateBtn();
    void Translate(int id, const std::string& text);

    Ref<Button> m_TeamBtn, m_TranslateBtn;
    Ref<Text> m_TeamBtnTxt;
    std::string m_CurrentText;  // the original text
    std::string m_tran_str;  // the translation, if it has arrived
    int m_index = -1;  // current index in the list
    int Index = -1;  // index in the list when a translation was requested
};
