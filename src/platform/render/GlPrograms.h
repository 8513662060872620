#pragma once
#include "platform/render/GlObject.h"
#include "platform/render/Shader.h"

struct GlProgramKind {
    static GLuint Make() { return glCreateProgram(); }
    static void Free(GLuint name) { glDeleteProgram(name); }
};

// A compiled shader program: one file of `shaders`, with vertex.glsl and shared.glsl. Uniforms that are named like properties of
// the material, such as _Color, get their values.
class GlProgram {
public:
    // In software rendering TextureOnly takes half the time of Both.
    enum ColorSource { Both, TextureOnly, VerticesOnly };
    struct Id {
        std::string name;
        int pass = 0;
        ColorSource colorSource = Both;
        auto operator<=>(const Id&) const = default;
    };
    explicit GlProgram(const Id& id);
    void Use() { glUseProgram(m_name.Get()); }

    // Sets a uniform that the painter provides. No-op if the program does not use it.
    void Set(const char* name, float value);
    void Set(const char* name, Vec3 value);
    void Set(const char* name, Vec4 value);
    void Set(const char* name, const Mat4& value);
    void Set(const char* name, const glm::mat3& value);
    struct Property {
        std::string name;
        GLint location;
        GLenum type;
        int unit;  // the texture unit of a sampler
    };
    std::span<const Property> Properties() const { return m_properties; }
    bool IsAnimated() const { return m_animated; }
    bool AllowsAtlas() const { return m_allowsAtlas; }  // false: its texture must not be part of an atlas

private:
    void Link(const Id& id);
    void FindProperties();
    GLint Find(const char* name) const;

    GlObject<GlProgramKind> m_name;
    std::vector<Property> m_properties;
    std::vector<std::pair<std::string, GLint>> m_painterUniforms;
    bool m_animated = false, m_allowsAtlas = false;
};

class GlPrograms {
public:
    GlProgram& Find(const GlProgram::Id& id);
    GlProgram& Find(const Shader* shader, int pass = 0, GlProgram::ColorSource source = GlProgram::Both) {
        return Find({shader ? shader->program : "plain", pass, source});
    }

private:
    std::map<GlProgram::Id, std::unique_ptr<GlProgram>> m_programs;
};
