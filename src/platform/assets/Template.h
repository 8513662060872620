#pragma once
#include <functional>

#include "platform/assets/Asset.h"
#include "platform/scene/Node.h"

class Prototype;

// A tree of nodes as a file describes it. The file is read once; each Make is a copy.
struct Template : Asset {
    // Never fails: what is wrong in the file is one line in the log each, and left out.
    static Owned<Template> Read(const std::string& file, std::string_view json);
    explicit Template(std::shared_ptr<Prototype> prototype);

    Ref<Node> Make(Ref<Node> parent = {});
    const std::vector<std::string>& Generated();  // "UI_BagPanel.mTitle": what the file left out
    const std::shared_ptr<Prototype>& GetPrototype() const { return m_prototype; }

    // The template itself.
    Vec3 LocalPos() { return Original().LocalPos(); }
    Quat LocalRot() { return Original().LocalRot(); }
    Vec3 LocalScale() { return Original().LocalScale(); }
    template <class T>
    Ref<T> Get() {
        return Original().Get<T>();
    }

private:
    Node& Original();
    std::shared_ptr<Prototype> m_prototype;
};

// What a list makes its rows of when its template has none of that name: the class itself, or so many cells of it side
// by side.
std::function<Ref<Node>(const Ref<Node>& parent)> GeneratedRow(const std::string& name, const ClassInfo& type, int cells);
