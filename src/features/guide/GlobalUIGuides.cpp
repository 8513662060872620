// GlobalUI's methods that open the guides, above all windows.
#include "core/Global.h"
#include "features/guide/GuidSystem.h"
#include "features/guide/Tutorial.h"
#include "loading/LoadManager.h"
#include "platform/assets/Template.h"
#include "platform/render/HoldFrame.h"
#include "platform/ui/Canvas.h"
#include "ui/GlobalUI.h"
#include "ui/aspect/UI_AutoAspect.h"

Routine GlobalUI::PreloadTutorial() {
    HOTFIX_ROUTINE(PreloadTutorial);
    if (!Tutorial::Active) m_addedWindows.erase(UIFormConst::Tutorial);  // it was destroyed when a previous player finished it
    co_await AddWindow(UIFormConst::Tutorial, m_root);
    if (Tutorial::Active) Tutorial::Active->node().ToFirst();
}

Routine GlobalUI::AddGuide(std::string component) {
    HOTFIX_ROUTINE(AddGuide, component);
    if (m_guide) co_return;
    Loads held;
    auto load = LoadManager::LoadUIPrefab(UIFormConst::GuidPanel, held);
    co_await load;
    if (!load.Result() || m_guide) co_return;
    Ref<Node> made = Global::AddChildUI(m_guidRoot, load.Result());
    const ClassInfo* type = FindClass(component);
    Ref<Component> guide = type ? made->Get(*type) : Ref<Component>();
    if (!guide) co_return made->Destroy();  // without the component nothing could close the overlay
    held.KeepLoaded();
    m_guide = made;
    guide->SetEnabled(true);
    Ref<UI_AutoAspect> aspect = m_guide->GetOrAdd<UI_AutoAspect>();
    aspect->canvasScaler = guidCanva->Get<CanvasScaler>();
    aspect->Resize();
}

bool GlobalUI::HasGuide() const {
    HOTFIX(HasGuide);
    return static_cast<bool>(m_guide);
}

Routine GlobalUI::CreatGuidPanel() {
    HOTFIX_ROUTINE(CreatGuidPanel);
    const HoldFrame hold;  // avoids flickering: the gift window has only just closed
    co_await AddGuide("UI_GuidPanel");
    TryOpenOrCloseGuideCamera();
    co_await NextFrame();  // until the guide has started
}

Routine GlobalUI::CreatGuidSystemPanel(int stepId) {
    HOTFIX_ROUTINE(CreatGuidSystemPanel, stepId);
    co_await AddGuide("GuidSystem");
    GuidSystem::stepId = stepId;
    TryOpenOrCloseGuideCamera();
}
