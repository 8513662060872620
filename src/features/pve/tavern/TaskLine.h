#pragma once
#include "data/records/PubRecords.h"
#include "ui/UIBaseItem.h"

struct PubData;

// A row in the tavern's list of tasks.
class UI_DrunkeryItemLine : public UIBaseItem {
    FIELDS(UI_DrunkeryItemLine, UIBaseItem, m_AwardItem, m_SpeedUpObj, m_TimeObj, m_SliderObj, m_SpeedUp, m_DrunkeryTaskName,
           m_SecondsValue, m_SecondsValue1, m_CostNum, m_Time, m_FreeText, m_StartText, m_SpeedUpText, m_FinishText,
           m_DrunkeryStars, m_lock, m_unlock, m_FinishBtn, m_SpeedUpBtn, m_PubTaskDelBtn, m_LockBtn, m_StartBtn,
           m_ShowTaskInfoBtn, Slider, mengbanTx)
    OPTIONAL_FIELDS(UI_DrunkeryItemLine, m_DrunkeryStarBg)
public:
    Slot<Shared<PubOneInfo>> m_OnSelectTask;  // opens the task's details
    Slot<std::int64_t, std::string> OnTimeChanged;  // called with the task's id and its remaining time

    void Init();  // called once for each row; does nothing, but patches can replace it
    void SetDurunkeryTaskInfo(Shared<PubOneInfo> task);
    void SetDurunkeryTaskTx();  // highlights the row of a task that has been started
    std::int64_t PubId() const;

    void Awake() override;

private:
    void ShowRow(const PubData& row);
    void ShowState();
    void ShowTime(std::int64_t seconds, std::int64_t id);
    void HideTx();
    void ClickTask();
    void ClickLock();
    void ClickDelete();
    void ClickSpeedUp();
    void ClickFinish();

    Ref<UI_ItemCell> m_AwardItem;
    Ref<Node> m_SpeedUpObj, m_TimeObj, m_SliderObj, m_SpeedUp, mengbanTx;
    Ref<Text> m_DrunkeryTaskName, m_SecondsValue, m_SecondsValue1, m_CostNum, m_Time, m_FreeText, m_StartText, m_SpeedUpText,
        m_FinishText;
    std::array<Ref<Image>, 7> m_DrunkeryStars;
    std::vector<Ref<Image>> m_DrunkeryStarBg;  // by number of stars
    Ref<Image> m_lock, m_unlock;
    Ref<Button> m_FinishBtn, m_SpeedUpBtn, m_PubTaskDelBtn, m_LockBtn, m_StartBtn, m_ShowTaskInfoBtn;
    Ref<::Slider> Slider;
    Shared<PubOneInfo> m_CurrentData;
    Ptr<const PubData> m_pubdata;
};

// Returns a task's duration as text, in hours.
std::string HoursOf(const PubData& row);
