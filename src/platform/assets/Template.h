#pragma once
#include <functional>

#include "platform/assets/Asset.h"
#include "platform/scene/Node.h"

class Prototype;

// A tree of nodes that a file describes. The file is read once; each Make returns a copy.
struct Template : Asset {
    // Never fails: each error in the file is logged, and the faulty part is left out.
    static Owned<Template> Read(const std::string& file, std::string_view json);
    explicit Template(std::shared_ptr<Prototype> prototype);

    Ref<Node> Make(Ref<Node> parent = {});
    const std::vector<std::string>& Generated();  // the fields for which nodes were generated: "UI_BagPanel.mTitle"
    const std::shared_ptr<Prototype>& GetPrototype() const { return m_prototype; }

    // Values of the template itself, read without making a copy.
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

// Returns a function that makes the rows called `name` for a list whose template does not define them. A row is one object of the
// class or, if `cells` is not 0, that many side by side.
std::function<Ref<Node>(const Ref<Node>& parent)> GeneratedRow(const std::string& name, const ClassInfo& type, int cells);
