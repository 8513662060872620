/*
 * Keeps a chosen number in step with an input field and its price. Buttons and typed text lead to
 * SetCount, which has the derived class limit the number, and then to SetCountUnchecked, which
 * stores it, has the derived class show it and writes it back to the field. Confirming closes the
 * window and hands the number to OnConfirmed. The free functions at the top help derived windows
 * with amounts and prices.
 */
#include "ui/boxes/CountDialog.h"

#include <charconv>

#include "data/PlayerData.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Text.h"

std::int64_t OwnedAmount(int itemId) {
    const PlayerData& player = Player();
    if (itemId == 1) return player.m_gold;
    if (itemId == 2) return player.m_diamond;
    return player.GetItemCount(itemId);
}

std::string PriceText(bool enough, const std::string& price) { return enough ? price : "<color=#FF2D2DFF>" + price + "</color>"; }

std::int64_t ReadCount(const std::string& text) {
    std::int64_t count = 0;
    // Parsing stops at the first character that is not part of the number, so "12ab" gives 12. On
    // failure, including a number too large for 64 bits, from_chars leaves the initial 0.
    std::from_chars(text.data(), text.data() + text.size(), count);
    return count;
}

CountDialog::CountDialog() {
    m_needFixed = UIFixedType::Keep;  // leaves the display of the player's money as it is; templates can override this
    HOTFIX_CTOR();
}

void CountDialog::OnAwake() {
    HOTFIX(OnAwake);
    UIType.UIFormType = UIFormType::PopUp;
    m_AddBtn->onClick.Subscribe(this, &CountDialog::Add);
    m_ReduceBtn->onClick.Subscribe(this, &CountDialog::Reduce);
    m_DealBtn->onClick.Subscribe(this, &CountDialog::ClickDeal);
    m_CloseBtn->onClick.Subscribe(this, &CountDialog::CloseUIForm);
    mInputItemNum->onChange.Subscribe(this, &CountDialog::OnTextChanged);
}

void CountDialog::ShowTexts(const std::string& title, const std::string& button, int moneyTabId) {
    HOTFIX(ShowTexts, title, button, moneyTabId);
    // A derived window may have hidden the price the last time, so it is shown again here. To hide
    // it, call SetActive(false) after ShowTexts, not before.
    m_TotalPriceObj->SetActive(true);
    m_Title->text = title;
    mBtnDesc->text = button;
    SetItemIcon(mMoneyIcon, moneyTabId);
}

std::int64_t CountDialog::Count() const {
    HOTFIX(Count);
    return m_count;
}

void CountDialog::SetCount(std::int64_t count) {
    HOTFIX(SetCount, count);
    SetCountUnchecked(ClampCount(count));
}

void CountDialog::SetCountUnchecked(std::int64_t count) {
    HOTFIX(SetCountUnchecked, count);
    // Stored before the field is written, so that OnTextChanged finds the new number if the write
    // raises onChange.
    m_count = count;
    ShowCount(m_count);
    mInputItemNum->SetValue(std::to_string(m_count));
}

void CountDialog::OnTextChanged(std::string text) {
    HOTFIX(OnTextChanged, text);
    // Equal text means that the field already shows the number, which ends the cycle of field and
    // count. Typing "007" differs from "7", so SetCount(7) also tidies the field.
    if (text != std::to_string(m_count)) SetCount(ReadCount(text));
}

void CountDialog::Add() {
    HOTFIX(Add);
    SetCount(m_count + 1);
}

void CountDialog::Reduce() {
    HOTFIX(Reduce);
    SetCount(m_count - 1);
}

void CountDialog::ClickDeal() {
    HOTFIX(ClickDeal);
    const std::int64_t count = m_count;
    CloseUIForm();  // must come before OnConfirmed, which may open another window: only the topmost one can be closed
    OnConfirmed(count);
}
