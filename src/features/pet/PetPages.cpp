/*
 * Fills two pages about a pet, one for advancing it to the next grade and one that previews it
 * fully upgraded. Both look up their data first and become visible as the last step, so a failed
 * lookup leaves them as they were. The first needs a pet the player owns and remembers its id for
 * the request; the second needs just the table row.
 */
#include "features/pet/PetPages.h"

#include "data/GameConfigData.h"
#include "data/Pets.h"
#include "data/TableWrapper.h"
#include "data/tables/SkillTables.h"
#include "features/pet/PetDetails.h"
#include "features/pet/PetMessages.h"
#include "features/pet/PetSkills.h"
#include "features/pet/PetWindow.h"
#include "net/NetGameManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/EventSystem.h"
#include "ui/Captions.h"
#include "ui/refresh/RefreshPet.h"

// ---- Advancing
void UI_PetAdvance::Awake() {
    HOTFIX(Awake);
    SetCaptions({{m_LvText, 1181}, {m_UnlockText, 1182}, {m_AdvanceText1, 1183}});
    m_AdvanceBtn->onClick.Subscribe(this, &UI_PetAdvance::SendAdvance);
    m_AdvanceCloseBtn->onClick.Subscribe(this, &UI_PetAdvance::Hide);
}

void UI_PetAdvance::ShowInfo(int pet) {
    HOTFIX(ShowInfo, pet);
    Shared<Petinfo> own = FindPet(pet);
    auto kind = TableWrapper<PetBaseData>::Instance->GetData(pet);
    if (!own || !kind) return;
    m_pet = pet;
    const int grade = own->mgradeLevel;  // also the index of the next grade in these lists, as grades begin with 1
    auto show = [](const Ref<Text>& text, const std::vector<int>& list, int i) {
        auto value = ElementAt(list, i);
        text->text = value ? std::to_string(*value) : "";
    };
    // With caps of {20, 40, 60, 80}, grade 2 shows 40 and 60, and the costs come from index 2. At
    // the last grade the index is past the end and the text stays empty.
    show(m_Lv1, GameConfigData::petlevel, grade - 1);
    show(m_Lv2, GameConfigData::petlevel, grade);
    show(m_Cost1, GameConfigData::petcost1, grade);
    show(m_Cost2, GameConfigData::petcost2, grade);
    // Passing grade + 1 shows the new skill as unlocked: at grade 2 it has index 2, which is below
    // 3. Level 0 hides its level text.
    m_SkillIcon->ShowPetSkill(*kind, grade, 0, grade + 1);
    SetActive(true);
}

void UI_PetAdvance::SendAdvance() {
    HOTFIX(SendAdvance);
    EventSystem::IgnoreSecondTap();  // the server would refuse a second request, as the pet cannot advance twice in a row
    mPanel->PlayClickSound(RefreshPet::AdvanceSound);
    NetGameManager::sendmsg(GAME_MSG_ID::PETLEVELUP, {{"tabId", m_pet}, {"type", PetGrade}});
}

void UI_PetAdvance::Hide() {
    HOTFIX(Hide);
    SetActive(false);
}

// ---- Preview
void UI_PetPreview::Awake() {
    HOTFIX(Awake);
    SetCaptions({{m_PetPreviewTitle, 1180}});
    m_ClosePetPreview->onClick.Subscribe(this, &UI_PetPreview::Hide);
}

void UI_PetPreview::ShowPetPreview(int pet) {
    HOTFIX(ShowPetPreview, pet);
    auto kind = TableWrapper<PetBaseData>::Instance->GetData(pet);
    if (!kind) return;
    const std::vector<int>& levels = GameConfigData::petlevel;
    // The last cap is taken as the highest level; an empty list falls back to level 1.
    m_BattleSkill->ShowSkill(*kind, levels.empty() ? 1 : levels.back());
    // kMaxGrade makes the skills count as unlocked, so none of the icons is grey.
    for (int i = 0; i < static_cast<int>(mSkillInfos.size()); ++i)
        mSkillInfos[static_cast<std::size_t>(i)]->ShowPetSkill(*kind, i, GameConfigData::petskill, UI_PetDetails::kMaxGrade);
    SetActive(true);
}

void UI_PetPreview::Hide() {
    HOTFIX(Hide);
    SetActive(false);
}
