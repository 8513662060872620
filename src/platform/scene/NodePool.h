#pragma once
#include "platform/assets/Template.h"

// A pool for copies of templates that are needed often and only briefly. Returned nodes are deactivated and reused.
struct NodePool : Component {
    FIELDS(NodePool, Component)
public:
    // Once in `interval` game seconds, up to `maxPerPass` unused copies are destroyed until only `maxIdle` are left.
    struct Limits {
        int maxIdle = 5, maxPerPass = 3;
        double interval = 1;
    };
    static Ref<NodePool> Make(const std::string& name, Ref<Node> parent);

    void Add(Ref<Template> source, Limits limits);
    void Add(Ref<Template> source) { Add(source, Limits()); }
    Ref<Node> Take(Ref<Template> source);  // returns an active node
    void Return(Ref<Node> node);  // no-op if it is already back, or not from this pool

private:
    struct Kind {
        Limits limits;
        std::vector<Ref<Node>> idle;
    };
    void Trim(Kind& kind);
    std::map<Ref<Template>, Kind> m_kinds;
    std::map<Ref<Node>, Ref<Template>> m_taken;
};
