#pragma once
#include "platform/render/GlName.h"
#include "platform/render/Shader.h"

struct GlProgramKind {
    static GLuint Make() { return glCreateProgram(); }
    static void Free(GLuint name) { glDeleteProgram(name); }
};

// One file of `shaders` with what all of them share, ready to run. What its text calls as a material does, such as _Color, gets
// the material's value.
class GlProgram {
public:
    enum Own { Both, Picture, Color };  // what it shows; without a graphics card the second one takes half the time of the first
    struct Id {
        std::string name;
        int pass = 0;
        Own own = Both;
        auto operator<=>(const Id&) const = default;
    };
    explicit GlProgram(const Id& id);
    void Use() { glUseProgram(m_name.Get()); }

    // Those that the painter gives to each program that asks for them.
    void Set(const char* name, float value), Set(const char* name, Vec3 value), Set(const char* name, Vec4 value);
    void Set(const char* name, const Mat4& value), Set(const char* name, const glm::mat3& value);
    struct Property {
        std::string name;
        GLint place;
        GLenum type;
        int unit;  // of a texture
    };
    std::span<const Property> Properties() const { return m_properties; }
    bool Moves() const { return m_moves; }  // by itself, as time passes
    bool TakesParts() const { return m_takesParts; }  // of a texture; else its picture must not lie in a sheet with others

private:
    void Link(const Id& id);
    void FindProperties();
    GLint Find(const char* name) const;

    GlName<GlProgramKind> m_name;
    std::vector<Property> m_properties;
    std::vector<std::pair<std::string, GLint>> m_given;
    bool m_moves = false, m_takesParts = false;
};

class GlPrograms {
public:
    GlProgram& Find(const GlProgram::Id& id);
    GlProgram& Find(const Shader* shader, int pass = 0, GlProgram::Own own = GlProgram::Both) {
        return Find({shader ? shader->program : "plain", pass, own});
    }

private:
    std::map<GlProgram::Id, std::unique_ptr<GlProgram>> m_programs;
};
