#include "platform/assets/Template.h"
#include "platform/base/Format.h"
#include "platform/script/ScriptDomain.h"
#include "support/WidgetTest.h"
#include "ui/UIILBase.h"

TEST_F(WindowTest, PatchCanImplementAWindow) {
    ScriptDomain patch;
    const char* shop = R"(
        local Shop = class { "HotPatchProj.HP_Shop" }
        function Shop:OnAwake(window) self.window = window end
        function Shop:OnInitedData(data) print("opened with " .. data[1], self.window ~= nil) end
        function Shop:OnClose()
            print("closed")
            error("a mistake disturbs nobody")
        end)";
    patch.Load(shop, "patch");
    RefHelp::Init(patch);
    for (const char* name : {"HotPatchProj.HP_Shop", "HotPatchProj.Unknown", ""}) {
        auto file = Template::Read("Test", Format(R"({ "UIILBaseForm": { "m_HotPatchClassName": "{0}" } })", name));
        Ref<UIILBaseForm> window = file->Make(UIManager::GetInstance()->m_transGuid)->Get<UIILBaseForm>();
        window->OnInitedData({"swords"});
        window->Close();
        window->node().Destroy();
    }
    EXPECT_THAT(t.Log(), testing::Contains(testing::HasSubstr("opened with swords")));
    EXPECT_EQ(std::ranges::count_if(t.Log(), [](const std::string& line) { return line.find("closed") != line.npos; }), 2);
    RefHelp::ReleaseAll();
}
