#pragma once
#include "ui/UIBaseForm.h"

// The guild's town, with buttons to its mill, skills, boss, shop and war.
class UI_GuildMapPanel : public UIBaseForm {
    FIELDS(UI_GuildMapPanel, UIBaseForm, mDesc1, mDesc2, mDesc3, mDesc4, mDesc5, mCloseBtn, mMillBtn, mSkillBtn, mBossBtn,
           mShopBtn, mGuildWarBtn, mMillRed, mBossRed, mGuildBattleRed)
public:
    void OnAwake() override;
    void OnInitedData(const Args& data) override;
    void OnRefreshData(const Args& data) override;
    void OnDisplay() override;

private:
    void ShowRedPoints();
    void ShowMillTime(std::int64_t seconds);
    bool CheckGuildLevel(int required);
    void ClickMill();
    void ClickShop();
    void ClickWar();

    Ref<Text> mDesc1, mDesc2, mDesc3, mDesc4, mDesc5;
    Ref<Button> mCloseBtn, mMillBtn, mSkillBtn, mBossBtn, mShopBtn, mGuildWarBtn;
    Ref<Image> mMillRed, mBossRed, mGuildBattleRed;
};
