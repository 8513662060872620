#pragma once
#include "platform/scene/Component.h"

// Places its active children in lines, starting at the upper left corner.
struct Flow : Component {
    FIELDS(Flow, Component, columns, cell, gap)
    METHODS(Flow, Arrange)
public:
    int columns = 0;  // 0: as many as fit
    Vec2 cell{0}, gap{0};  // cell 0: each child keeps its own size
    void Arrange();  // called automatically before each frame is drawn
    float ContentHeight() const;

    void OnEnable() override;
    void OnNotice(Notice notice, const Args& args) override;

private:
    float ForEachChild(FunctionRef<void(Layout& child, Vec2 corner)> visit) const;
};
