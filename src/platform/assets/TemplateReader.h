#pragma once
#include <set>

#include "platform/assets/Prototype.h"

// Builds the original of a template: first what its file describes, then what the file leaves out.
class TemplateReader {
public:
    TemplateReader(std::shared_ptr<const Prototype::Source> source, Prototype::Built& to, Node* above);
    void Read(JsonView json, const std::string& name, bool scene);

private:
    struct LayoutInFile {  // which values the file sets
        bool size = false, anchor = false;
    };
    struct Reference {
        Component* component;
        std::string path, text;
        Ref<Node> root;
    };
    using FieldKey = std::pair<const Component*, std::string>;

    void MakeRoot(JsonView json, const std::string& name);
    Node& MakeNode(JsonView json, Node* parent, const std::string& name);
    void ReadNode(Node& node, JsonView json, LayoutInFile& inFile);
    void ReadUsedTemplate(Node& node, const std::string& templatePath, LayoutInFile& inFile);
    void Place(Node& node, JsonView json, LayoutInFile& inFile);
    void PlaceByDefault(Node& node, const LayoutInFile& inFile);
    void ReadChildren(Node& node, JsonView json);
    void ReadRows(Node& node, JsonView json);

    // Components and their values
    void AddOwnClass(Node& node, JsonView json);
    void AddComponent(Node& node, std::string_view key, JsonView values);
    void SetFirst(Component& component, JsonView value);
    void Set(Component& component, std::string_view key, JsonView value);
    void SetValue(Component& component, const std::string& path, const Field& field, JsonView value);
    void SetItems(Component& component, const std::string& path, const Field& field, JsonView value);
    void SetAsset(const Component& component, const Field& field, const std::string& path);
    void Bind(Component& component, const Field& field, JsonView value);
    void FillFieldAbove(Node& node, std::string_view path);
    void AssignNode(Component& above, std::string path, Field field, Node& node);
    void Resolve(const Reference& reference);
    void AddDefaultImage(Node& node);

    // What the file leaves out
    void Complete(Node& node);
    void Draft(Node& node);
    struct Missing {
        Component& component;
        std::string path;  // of the field
        std::string name;  // of the node that is generated for it
        bool inList = false;
    };
    void Generate(const Missing& missing, const Field& field);
    void GenerateItems(const Missing& missing, const Field& field);
    void GenerateNode(const Missing& missing, const ClassInfo& type);
    bool UseObjectAbove(const Missing& missing, const ClassInfo& type, const Field& field);

    void LogError(const Node& node, const std::string& what) const;

    std::string m_file;  // named in error messages
    std::shared_ptr<const Prototype::Source> m_source;  // the text that is being read: the file, a used template or a draft
    Prototype::Built& m_built;
    Node* m_above;  // the node that will contain the copies; null for none
    Ref<Node> m_root;  // the root of the file that is being read: within a "use" the node that uses it
    std::vector<Reference> m_references;  // to other nodes, looked up once all nodes exist
    std::set<FieldKey> m_filled;  // the fields that the file sets, so nothing is generated for them
    std::map<FieldKey, int> m_counts;  // for lists: how many nodes have filled the field, or how many to generate
    std::set<const Node*> m_withChildren;  // in the file
    std::vector<Node*> m_generated;  // children generated for the node that is being completed
    std::vector<std::string> m_uses;  // the templates that are being read through "use", outermost first
};
