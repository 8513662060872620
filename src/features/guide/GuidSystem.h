#pragma once

// Introduces a feature that has just opened. Still to come: it only keeps where to begin.
class GuidSystem {
public:
    static inline int stepId = 0;
};
