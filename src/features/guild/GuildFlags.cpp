#include "features/guild/GuildFlags.h"

#include "data/TableWrapper.h"
#include "data/tables/GuildTables.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"

std::vector<int> GuildFlagIds() {
    std::vector<int> ids;
    for (const GuildIconData& flag : TableWrapper<GuildIconData>::Instance->GetDictionary()) ids.push_back(flag.ID);
    std::ranges::sort(ids);
    return ids;
}

void ShowGuildFlag(UIBaseElement& window, const Ref<Image>& image, int flag) {
    if (auto row = TableWrapper<GuildIconData>::Instance->GetData(flag))
        window.SetImageSprite(image, row->Icon, {&window, [image] { image->NativeSize(); }}, false);
}

void UI_GuildFlagItem::Awake() {
    HOTFIX(Awake);
    node().GetOrAdd<Button>()->onClick.Subscribe(this, &UI_GuildFlagItem::ClickHero);
}

void UI_GuildFlagItem::SetItem(int id, int selectedId) {
    HOTFIX(SetItem, id, selectedId);
    m_CurretId = id;
    ShowGuildFlag(*this, m_FlagIcon, id);
    m_Select->SetEnabled(id == selectedId);
}

void UI_GuildFlagItem::ClickHero() {
    HOTFIX(ClickHero);
    OnSelectedFlag.Call(m_CurretId);
}
