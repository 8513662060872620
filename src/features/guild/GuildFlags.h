#pragma once
#include "ui/UIBaseItem.h"

// The flags that a guild may carry: rows of the icon table, in the order of their ids.
std::vector<int> GuildFlagIds();
void ShowGuildFlag(UIBaseElement& window, const Ref<Image>& image, int flag);  // in its own size; an unknown one changes nothing

// A flag to choose.
class UI_GuildFlagItem : public UIBaseItem {
    FIELDS(UI_GuildFlagItem, UIBaseItem, m_FlagIcon, m_Select)
public:
    Slot<int> OnSelectedFlag;

    void SetItem(int id, int selectedId);

    void Awake() override;

private:
    void ClickHero();

    Ref<Image> m_FlagIcon, m_Select;
    int m_CurretId = 0;
};
