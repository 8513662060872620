#pragma once
#include "platform/assets/Asset.h"
#include "platform/scene/Node.h"

// A node as a file describes it, and the original that copies are made from. The original is built for the place of its
// first copy: what lies above that decides what has to be generated.
class Prototype {
public:
    struct Source : std::enable_shared_from_this<Source> {
        std::string file;
        JsonText json;
        Source(std::string itsFile, std::string_view text) : file(std::move(itsFile)), json(text) {}
    };
    // Null, with a line in the log, when the text is no JSON.
    static std::shared_ptr<Prototype> Read(const std::string& file, std::string_view json, const std::string& name);
    Prototype(std::shared_ptr<const Source> source, JsonView json, std::string name, bool scene = false);
    Prototype(const Prototype&) = delete;
    Prototype& operator=(const Prototype&) = delete;
    ~Prototype();

    Ref<Node> Make(Ref<Node> parent);
    std::vector<Ref<Node>> MakeScene();  // copies of the children, as top nodes
    Node& Original(Node* above = nullptr);
    const std::vector<std::string>& Generated() const { return m_built.generated; }

    const JsonView& Json() const { return m_json; }
    const std::shared_ptr<const Source>& GetSource() const { return m_source; }

    struct Above {  // something that lies above the copy: found anew for each
        Ref<Component> component;
        std::string path, name;  // the field; of the node, when one is asked for
        const ClassInfo* wanted;
        bool written;  // the file asks for it
    };
    struct Built {
        Ref<Node> root;
        std::vector<Above> above;
        std::vector<std::pair<const ClassInfo*, bool>> expected;  // was there one above?
        std::vector<std::pair<std::string, Ref<Asset>>> assets;
        std::vector<std::string> generated;
    };

private:
    bool Fits(Node* above) const;
    void LinkAbove(const Node::Copies& copies, Node* above) const;

    std::shared_ptr<const Source> m_source;
    JsonView m_json;
    std::string m_name;
    bool m_scene;
    Built m_built;
};
