#pragma once
#include "platform/assets/Template.h"

// Copies of templates that come and go often. One that was given back waits, inactive, to be taken again.
struct NodePool : Component {
    FIELDS(NodePool, Component)
public:
    struct Limits {
        int idle = 5, perPass = 3;  // of more idle copies than that, so many go at once
        double every = 1;  // game seconds
    };
    static Ref<NodePool> Make(const std::string& name, Ref<Node> parent);

    void Add(Ref<Template> what, Limits limits);
    void Add(Ref<Template> what) { Add(what, Limits()); }
    Ref<Node> Take(Ref<Template> what);  // active
    void Return(Ref<Node> node);  // harmless for one that is back already

private:
    struct Kind {
        Limits limits;
        std::vector<Ref<Node>> idle;
    };
    void Trim(Kind& kind);
    std::map<Ref<Template>, Kind> m_kinds;
    std::map<Ref<Node>, Ref<Template>> m_taken;
};
