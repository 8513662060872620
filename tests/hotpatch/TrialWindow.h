#pragma once
#include "hotpatch/Hotfix.h"
#include "platform/scene/Component.h"
#include "platform/ui/Text.h"

// A small window of the client, which the patch in TrialPatch.lua changes.
class TrialWindow : public Component {
    FIELDS(TrialWindow, Component, m_title, m_count, m_parts, m_onPrice)
public:
    void Refresh(int tab);
    int Price(int item, int count);
    void Careless();
    std::string Describe(Ref<TrialWindow> other, bool open, float size);

    Ref<Text> m_title;
    int m_count = 0;
    std::vector<Ref<Text>> m_parts;
    Event<int> m_onPrice;
};
