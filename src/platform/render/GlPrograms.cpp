/*
 * Builds shader programs from embedded texts and keeps one for each combination of name, pass and
 * color source. GlPrograms::Find makes a program on demand; its constructor compiles and links it,
 * then sorts its active uniforms into material properties and those that the painter sets by name.
 * Errors travel as exceptions up to GlPrograms::Find, which falls back to the program "plain".
 */
#include "platform/render/GlPrograms.h"

#include <glm/gtc/type_ptr.hpp>

#include "platform/base/Log.h"

namespace {
struct ShaderText {
    const char *name, *text;
};
}  // namespace

static constexpr ShaderText kTexts[] = {
#include "ShaderTexts.inc"
};

// Returns nullptr for an unknown name, which Link reports as an error for the program's own text.
static const char* TextOf(std::string_view name) {
    for (const ShaderText& shader : kTexts)
        if (shader.name == name) return shader.text;
    return nullptr;
}

// ---- Compiling
static void Compile(GLuint program, GLenum stage, const std::string& text, const std::string& name) {
    const GLuint shader = glCreateShader(stage);
    // The version has to come before all other code, so it is a part of its own. OpenGL ES has no
    // default float precision in fragment shaders and needs one declared.
    const std::string version = epoxy_is_desktop_gl() ? "#version 330 core\n" : "#version 300 es\nprecision highp float;\n";
    const char* parts[] = {version.c_str(), text.c_str()};
    glShaderSource(shader, 2, parts, nullptr);
    glCompileShader(shader);
    GLint succeeded = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &succeeded);
    // The zeros end the message: c_str() below stops at the first one, and a longer log is cut
    // off.
    std::string infoLog(1000, '\0');
    if (!succeeded) glGetShaderInfoLog(shader, static_cast<GLsizei>(infoLog.size()), nullptr, infoLog.data());
    glAttachShader(program, shader);
    glDeleteShader(shader);  // takes effect once the program is deleted
    // Thrown only after the shader is attached and marked for deletion, so it goes away with the
    // program, which m_name deletes when the constructor fails.
    if (!succeeded) throw std::runtime_error("the shader " + name + ": " + infoLog.c_str());
}

void GlProgram::Link(const Id& id) {
    const std::string& name = id.name;
    const GLuint program = m_name.Get();
    const char* text = TextOf(name);
    if (!text) throw std::runtime_error("there is no shader program " + name);
    // The numbers must match the enum ColorSource, where Both is 0. An Id of {"plain", 0,
    // TextureOnly} gives COLOR_SOURCE 1 and PASS 0.
    const std::string head = "#define TEXTURE_ONLY 1\n#define VERTICES_ONLY 2\n#define COLOR_SOURCE " +
                             std::to_string(id.colorSource) + "\n#define PASS " + std::to_string(id.pass) + "\n";
    Compile(program, GL_VERTEX_SHADER, TextOf("vertex"), name);
    Compile(program, GL_FRAGMENT_SHADER, head + TextOf("shared") + text, name);
    glLinkProgram(program);
    GLint succeeded = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &succeeded);
    if (!succeeded) throw std::runtime_error("the shader " + name + " cannot be linked");
}

GlProgram::GlProgram(const Id& id) : m_allowsAtlas(id.name == "plain" || id.name == "grey") {
    Link(id);
    // FindProperties sets sampler units with glUniform1i, which acts on the program in use.
    Use();
    FindProperties();
}

void GlProgram::FindProperties() {
    GLint count = 0;
    int lastUnit = 0;
    glGetProgramiv(m_name.Get(), GL_ACTIVE_UNIFORMS, &count);
    for (GLint i = 0; i < count; ++i) {
        char text[100];
        Property found{"", 0, 0, 0};
        GLint size = 0;
        glGetActiveUniform(m_name.Get(), static_cast<GLuint>(i), sizeof text, nullptr, &size, &found.type, text);
        found.name = text;
        found.location = glGetUniformLocation(m_name.Get(), text);
        // One uniform named "time" is enough to mark the program as animated; GlPainter passes
        // this on when it looks for changes in a frame.
        m_animated |= found.name == "time";
        if (found.type == GL_SAMPLER_2D) {
            // Other samplers get units in the order in which OpenGL lists them: two besides
            // _MainTex get 1 and 2.
            if (found.name != "_MainTex") found.unit = ++lastUnit;  // the main texture keeps the unit 0
            glUniform1i(found.location, found.unit);
        }
        // "offset" counts as a property despite its name, so Set does not find it.
        if (found.name.starts_with('_') || found.name == "offset") m_properties.push_back(found);
        else m_painterUniforms.emplace_back(found.name, found.location);
    }
}

// ---- Uniforms that the painter sets
GLint GlProgram::Find(const char* name) const {
    for (const auto& [uniform, location] : m_painterUniforms)
        if (uniform == name) return location;
    return -1;  // the program does not use it: OpenGL ignores -1
}

// These act on the program in use, so Use must come first.
void GlProgram::Set(const char* name, float value) { glUniform1f(Find(name), value); }
void GlProgram::Set(const char* name, Vec3 value) { glUniform3fv(Find(name), 1, glm::value_ptr(value)); }
void GlProgram::Set(const char* name, Vec4 value) { glUniform4fv(Find(name), 1, glm::value_ptr(value)); }
// No transposing is needed, as glm and OpenGL both store matrices by columns.
void GlProgram::Set(const char* name, const Mat4& value) { glUniformMatrix4fv(Find(name), 1, false, glm::value_ptr(value)); }
void GlProgram::Set(const char* name, const glm::mat3& value) { glUniformMatrix3fv(Find(name), 1, false, glm::value_ptr(value)); }

GlProgram& GlPrograms::Find(const GlProgram::Id& id) {
    std::unique_ptr<GlProgram>& program = m_programs[id];
    if (!program) {
        try {
            program = std::make_unique<GlProgram>(id);
        } catch (const std::exception& error) {
            // Without "plain" there is nothing to fall back to. The entry stays empty, so the next
            // call tries again.
            if (id.name == "plain") throw;
            Log::Error(error.what());
            // Stored under the failed Id, so the error is logged once and later calls get the
            // substitute directly.
            program = std::make_unique<GlProgram>(GlProgram::Id{"plain"});
        }
    }
    return *program;
}
