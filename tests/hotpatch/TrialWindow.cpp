/*
 * Gives each window method its slot first, so its own effect, such as the title "Bag 2" for tab 2,
 * follows.
 */
#include "hotpatch/TrialWindow.h"

void TrialWindow::Refresh(int tab) {
    HOTFIX(Refresh, tab);
    m_title->text = "Bag " + std::to_string(tab);
}

int TrialWindow::Price(int item, int count) {
    HOTFIX(Price, item, count);
    return item * count;
}

void TrialWindow::Careless() {
    HOTFIX(Careless);
    ++m_count;
}

std::string TrialWindow::Describe(Ref<TrialWindow> other, bool open, float size) {
    HOTFIX(Describe, other, open, size);
    return "";
}
