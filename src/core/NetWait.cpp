#include "core/NetWait.h"

#include "hotpatch/Hotfix.h"

void NetWait::ShowNetWait(bool show, float maxtime) {
    HOTFIX_STATIC(NetWait, ShowNetWait, show, maxtime);
    if (!mInstance) return;
    if (!show) mInstance->Hide();
    else if (mInstance->m_show) mInstance->TimeMax = std::max(mInstance->TimeMax, maxtime);
    else mInstance->Show(maxtime);
}

bool NetWait::Shown() {
    HOTFIX_STATIC(NetWait, Shown);
    return mInstance && mInstance->m_show;
}

void NetWait::Awake() {
    HOTFIX(Awake);
    if (!mInstance) mInstance = this;
    _tween = Tween::Spin(m_bubble, {0, 0, 360}, 2).Loops(-1).Paused().Keep();
    Hide();
}

void NetWait::Show(float time) {
    HOTFIX(Show, time);
    m_show = true;
    IsTimeOut = false;
    TimeWait = 0;
    TimeMax = time;
    MainObj->SetActive(true);
}

void NetWait::Hide() {
    HOTFIX(Hide);
    m_show = false;
    _tween.Pause();
    for (const Ref<Node>& part : {BG, m_bubble, MainObj}) part->SetActive(false);
}

void NetWait::Update() {
    HOTFIX(Update);
    if (!m_show) return;
    TimeWait += Clock::realDelta;
    if (!IsTimeOut && TimeWait >= showtime) {
        IsTimeOut = true;
        BG->SetActive(true);
        m_bubble->SetActive(true);
        _tween.Restart();
    }
    if (TimeWait >= TimeMax) Hide();
}
