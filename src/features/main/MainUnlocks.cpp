// The parts of the main window that become available with the player's level.
#include "core/GameManager.h"
#include "core/TextOrDefault.h"
#include "data/GameConfigData.h"
#include "data/GameData.h"
#include "data/PlayerData.h"
#include "features/activities/Activities.h"
#include "features/guide/FeatureGuides.h"
#include "features/main/UI_Main.h"
#include "platform/base/Format.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "ui/GlobalUI.h"
#include "ui/UIManager.h"

// ---- Buttons
void UI_Main::CheckSevenActivityVisible() {
    HOTFIX(CheckSevenActivityVisible);
    m_sevenActivity->SetActive(GameManager::OpenSevenActivity());
}

void UI_Main::CheckDailyRechargeVisible() {
    HOTFIX(CheckDailyRechargeVisible);
    m_dailyRecharge->SetActive(GameManager::OpenDailyRecharge());
}

void UI_Main::CheckInvestPlanVisible() {
    HOTFIX(CheckInvestPlanVisible);
    m_InvestPlan->SetActive(GameManager::OpenInvestPlan());
}

void UI_Main::CheckLevelGift() {
    HOTFIX(CheckLevelGift);
    const bool any =
        std::ranges::any_of(ActivitiesOf(ActivityType::Limit), [](const auto& activity) { return IsLevelGift(*activity); });
    m_LevelGiftBtn->SetActive(any);
    if (any) SetUITimer(GameConfigData::LevelGiftTime, {this, &UI_Main::SetTime});
}

// Shows below the captions from which level on their features are available.
void UI_Main::LevelOpenText() {
    HOTFIX(LevelOpenText);
    const std::pair<Ref<Text>, int> levels[] = {
        {mBtnDesc1, 23},      {mBtnDesc4, 24},       {mBtnDesc7, 18},       {mBtnDesc8, 28},     {mBtnDesc18, 14},
        {mIslandBtnDesc, 30}, {mExpeditionDesc, 40}, {m_WorldBossText, 50}, {m_DungeonText, 60},
    };
    for (const auto& [caption, level] : levels) {
        Ref<Node> tips = caption->node().Child("tips");
        if (!tips) continue;
        const bool open = Player().m_level >= level;
        tips->Get<Text>()->text = open ? "" : Format(TextOrDefault(2099001, "达到<color=#FF2000FF>{0}</color>级开启"), level);
    }
}

// ---- Guides for new features
void UI_Main::CheckLevel() {
    HOTFIX(CheckLevel);
    if (!GameManager::GameData()->m_IsNeedGuid) return;
    stronger->SetActive(!Player().HasUnfinishedGuide());
    if (Player().HasUnfinishedGuide()) return;
    const std::vector<int> pending = FeatureGuides::GetPending();
    if (pending.empty()) CheckLevelBg->SetActive(false);
    else if (m_featureGuide.Done()) m_featureGuide = StartRoutine(ShowFeatureGuide(pending.front()));
}

// Opens a feature's guide, which hides the backdrop CheckLevelBg when it starts. A guide that cannot be opened stays pending.
Routine UI_Main::ShowFeatureGuide(int id) {
    HOTFIX_ROUTINE(ShowFeatureGuide, id);
    auto isCovered = [] { return !UIManager::IsOnTop(UIFormConst::MainUIPanel); };
    co_await While(isCovered);  // its finger would point at another window
    CheckLevelBg->SetActive(true);
    const bool alreadyOpen = GlobalUI::Active->HasGuide();
    if (!alreadyOpen) co_await GlobalUI::Active->CreatGuidSystemPanel(id);
    if (!alreadyOpen && GlobalUI::Active->HasGuide()) FeatureGuides::SetFinshSysetmSteoId(id);
    else CheckLevelBg->SetActive(false);
}
