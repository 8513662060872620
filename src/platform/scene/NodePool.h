#pragma once
#include "platform/assets/Template.h"

// A pool for copies of templates that are needed often and only briefly. Returned nodes are deactivated and reused.
struct NodePool : Component {
    FIELDS(NodePool, Component)
public:
    // Once in `every` game seconds, up to `perPass` unused copies are destroyed until only `idle` are left.
    struct Limits {
        int idle = 5, perPass = 3;
        double every = 1;
    };
    static Ref<NodePool> Make(const std::string& name, Ref<Node> parent);

    void Add(Ref<Template> what, Limits limits);
    void Add(Ref<Template> what) { Add(what, Limits()); }
    Ref<Node> Take(Ref<Template> what);  // returns an active node
    void Return(Ref<Node> node);  // no-op if the node has already been returned

private:
    struct Kind {
        Limits limits;
        std::vector<Ref<Node>> idle;
    };
    void Trim(Kind& kind);
    std::map<Ref<Template>, Kind> m_kinds;
    std::map<Ref<Node>, Ref<Template>> m_taken;
};
