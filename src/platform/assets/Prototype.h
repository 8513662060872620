#pragma once
#include "platform/assets/Asset.h"
#include "platform/scene/Node.h"

// A tree of nodes that a file describes. It is built once, as the original, and then copied. A field that the file leaves out
// refers to a matching object above the copy or, if there is none, to a generated node. So the original has to be built again for
// a place that differs in such objects.
class Prototype {
public:
    struct Source {
        std::string file;
        JsonText json;
        Source(std::string itsFile, std::string_view text) : file(std::move(itsFile)), json(text) {}
    };
    // Returns null and logs an error if the text is not a JSON object.
    static std::shared_ptr<Prototype> Read(const std::string& file, std::string_view json, const std::string& name);
    Prototype(std::shared_ptr<const Source> source, JsonView json, std::string name, bool scene = false);
    Prototype(const Prototype&) = delete;
    Prototype& operator=(const Prototype&) = delete;
    ~Prototype();

    Ref<Node> Make(Ref<Node> parent);
    std::vector<Ref<Node>> MakeScene();  // copies the children as top-level nodes
    Node& Original(Node* above = nullptr);
    const std::vector<std::string>& Generated() const { return m_built.generated; }

    const JsonView& Json() const { return m_json; }
    const std::shared_ptr<const Source>& GetSource() const { return m_source; }

    struct OuterReference {  // a field that refers to an object above the copy, which is looked up for each copy
        Ref<Component> component;
        std::string path;  // of the field
        std::string name;  // of the wanted node, if the file gives it
        const ClassInfo* wanted;
        bool inFile;  // the file sets the field, so a missing object is an error
    };
    struct Built {
        Ref<Node> root;
        std::vector<OuterReference> outerReferences;
        std::vector<std::pair<const ClassInfo*, bool>> searched;  // classes that were looked for above, and whether one was found
        std::vector<std::pair<std::string, Ref<Asset>>> assets;
        std::vector<std::string> generated;
    };

private:
    bool IsValidFor(Node* above) const;
    void LinkOuterReferences(const Node::Copies& copies, Node* above) const;

    std::shared_ptr<const Source> m_source;
    JsonView m_json;
    std::string m_name;
    bool m_scene;
    Built m_built;
};
