#pragma once
#include "data/TableWrapper.h"
#include "data/records/TurntableRecords.h"
#include "data/tables/ActivityTables.h"
#include "ui/UIBaseForm.h"

// What a wheel's window is to show. The last two answer a spin.
enum class RefreshTurntable { RefreshTurn, TurntableRecord, ShowTurntableInfo, CostIconNum, Won, Refused };

class UI_CallResLight;
class WheelPointer;

struct WheelPrize {
    int item = 0, amount = 0;
    bool rare = false;  // can be won only once
};
// What the rows of a wheel's table stand for; those that it misses are left out.
template <class Row>
std::vector<WheelPrize> PrizesOf(const std::vector<int>& rows) {
    std::vector<WheelPrize> prizes;
    for (int id : rows)
        if (auto row = TableWrapper<Row>::Instance->GetData(id)) {
            prizes.push_back({row->ItemId, row->Num});
            if constexpr (requires { row->BuyNumber; }) prizes.back().rare = row->BuyNumber == 1;
        }
    return prizes;
}
// The answer to a spin. Whoever has left the wheel meanwhile is told at once what it has brought.
void TakeSpin(UIFormConst window, const std::vector<WheelPrize>& won);

// What all wheels share: prizes around a pointer, a spin that is asked for once, and a page that shows what it has brought.
//
// A spin goes AskForSpin, Won (or Refused), the pointer turns, ShowAwardItemInfo. Closing the window ends it anywhere.
class WheelWindow : public UIBaseForm {
    FIELDS(WheelWindow, UIBaseForm, itemList, m_TenBtn, m_AwardOkBtn, m_CloseBtn, m_HelpBtn, m_GetAwardObj, m_dipanObj,
           m_AwardItemList, mTenLight, m_ten, m_GetItemTitle, m_GetItemOkBtnTxt, m_RefreshTime)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;
    void OnReconnect() override;
    void OnClose() override;

protected:
    // ---- What each wheel has of its own
    virtual Ref<WheelPointer> Pointer() const = 0;
    virtual void AskForWheel() = 0;
    virtual void ShowWheel() = 0;
    virtual std::vector<WheelPrize> Prizes() const = 0;  // of the last spin
    virtual int WonPosition() const { return 0; }  // of a single prize, from 1
    virtual bool ShowsWon() const { return true; }  // the last spin was of the wheel in sight
    virtual int HelpText() const = 0;

    bool IsAtWork() const;  // a spin is asked for, or seen
    bool MayAsk(const Ref<Button>& button);  // false while one is on its way
    void ResetPointer();
    virtual void ResetAwards();
    virtual void ShowPrizes(const std::vector<WheelPrize>& prizes);

    void HideSlots();
    void ShowSlot(std::size_t place, const WheelPrize& prize, bool grey);
    static void Fill(const Ref<UI_ItemCell>& cell, const WheelPrize& prize);

    std::array<Ref<UI_ItemCell>, 8> itemList;  // the slots, clockwise
    Ref<Button> m_TenBtn, m_HelpBtn;
    Ref<Text> m_RefreshTime, m_ten;

private:
    enum Sound { Pressed, Answer, Awards };
    void PlaySound(Sound sound);
    void Answered();
    void GiveUp();
    void Turn();
    void Rested();
    void ShowAwardItemInfo();
    void ClickHelp();

    Ref<Button> m_AwardOkBtn, m_CloseBtn;
    Ref<Text> m_GetItemTitle, m_GetItemOkBtnTxt;
    Ref<Node> m_GetAwardObj, m_dipanObj;  // the page, and the disc below the slots
    std::array<Ref<UI_ItemCell>, 10> m_AwardItemList;
    std::array<Ref<UI_CallResLight>, 10> mTenLight;
    Ref<Button> m_pressed;  // whose sounds accompany the spin
    TweenRef m_appearing;
    bool m_asked = false;
};
