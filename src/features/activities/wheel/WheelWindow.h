#pragma once
#include "data/TableWrapper.h"
#include "data/records/TurntableRecords.h"
#include "data/tables/ActivityTables.h"
#include "ui/UIBaseForm.h"

// The first argument of a refresh of a wheel window. Won and Refused are the possible results of a spin.
enum class RefreshTurntable { RefreshTurn, TurntableRecord, ShowTurntableInfo, CostIconNum, Won, Refused };

class UI_CallResLight;
class WheelPointer;

struct WheelPrize {
    int item = 0;  // item id
    int amount = 0;
    bool rare = false;  // can be won only once
};

// Returns the prizes in these rows of a wheel's table. Unknown ids are skipped.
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

// Handles the result of a spin: the window turns the pointer, or tips show the prizes if the window has been closed meanwhile.
void HandleSpinResult(UIFormConst window, const std::vector<WheelPrize>& won);

// Base of the wheel windows: prizes around a pointer, one spin at a time, and a page that shows the prizes won.
//
// The steps of a spin: TryBeginSpin, the request, a refresh with Won (or Refused), the pointer turns, ShowAwardItemInfo. Closing
// the window cancels the remaining steps.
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
    // ---- Specific to each wheel
    virtual Ref<WheelPointer> Pointer() const = 0;
    virtual void RequestWheel() = 0;
    virtual void ShowWheel() = 0;
    virtual std::vector<WheelPrize> Prizes() const = 0;  // of the last spin
    virtual int WonSlot() const { return 0; }  // slot of a single prize, from 1; 0: several prizes
    virtual bool IsSpunWheelShown() const { return true; }
    virtual int HelpText() const = 0;

    bool IsBusy() const;  // a spin has been requested, or the pointer is turning
    bool TryBeginSpin(const Ref<Button>& button);  // false while the wheel is busy or the window switches to another one
    void ResetPointer();
    virtual void ResetAwards();
    virtual void ShowPrizes(const std::vector<WheelPrize>& prizes);

    void HideSlots();
    void ShowSlot(std::size_t index, const WheelPrize& prize, bool grey);
    static void Fill(const Ref<UI_ItemCell>& cell, const WheelPrize& prize);

    std::array<Ref<UI_ItemCell>, 8> itemList;  // the slots, clockwise
    Ref<Button> m_TenBtn, m_HelpBtn;
    Ref<Text> m_RefreshTime, m_ten;

private:
    enum Sound { Pressed, Response, Awards };
    void PlaySound(Sound sound);
    void ClearRequest();
    void AbortSpin();
    void TurnPointer();
    void OnPointerStopped();
    void ShowAwardItemInfo();
    void ClickHelp();

    Ref<Button> m_AwardOkBtn, m_CloseBtn;
    Ref<Text> m_GetItemTitle, m_GetItemOkBtnTxt;
    Ref<Node> m_GetAwardObj;  // the page of prizes won
    Ref<Node> m_dipanObj;  // the disc below the slots
    std::array<Ref<UI_ItemCell>, 10> m_AwardItemList;  // the cells on that page
    std::array<Ref<UI_CallResLight>, 10> mTenLight;  // the effects that mark rare prizes
    Ref<Button> m_pressed;  // the button that started the spin; its sounds accompany it
    TweenRef m_prizeAnimation;
    bool m_requestPending = false;
};
