#pragma once
#include "ui/UIBaseItem.h"

// Returns the ids of all flags that a guild can have, in ascending order.
std::vector<int> GuildFlagIds();
void ShowGuildFlag(UIBaseElement& window, const Ref<Image>& image, int flag);  // in its native size; no-op for an unknown id

// A flag in the list to choose from.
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
