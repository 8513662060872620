#include "platform/ui/Flow.h"

template struct Registered<Flow>;

void Flow::Arrange() {}
float Flow::Length() const { return 0; }
void Flow::OnNotice(Notice notice, const Args&) {
    if (notice == Notice::TransformChildrenChanged) Arrange();
}
