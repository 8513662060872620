#include "platform/render/Particles.h"

template struct Registered<Particles>;

void Particles::Play() {
    m_start = Clock::time;
    m_stopped = false;
}
void Particles::Stop() { m_stopped = true; }
bool Particles::Stopped() const { return m_stopped || (!loop && Clock::time >= m_start + static_cast<double>(duration)); }
