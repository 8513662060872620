/*
 * Ties the lifetime of an OpenGL object to a C++ object. The template holds the name and decides
 * when to make and free it, while a Kind supplies the two OpenGL calls. Making and freeing both
 * need a current OpenGL context, but constructing an empty owner does not.
 */
#pragma once
#include <epoxy/gl.h>

#include <utility>

// Owns an OpenGL object, which is created on demand and deleted with its owner.
template <class Kind>
class GlName {
public:
    GlName() = default;
    // The source is left with 0, so only one owner deletes the object. Declaring the moves also
    // rules out copies.
    GlName(GlName&& other) noexcept : m_name(std::exchange(other.m_name, 0)) {}
    GlName& operator=(GlName&& other) noexcept {
        // The previous object goes to the other owner and lives until that one is destroyed or
        // gives it away.
        std::swap(m_name, other.m_name);
        return *this;
    }
    ~GlName() {
        if (m_name) Kind::Free(m_name);
    }
    GLuint Get() {
        if (!m_name) m_name = Kind::Make();
        return m_name;
    }
    explicit operator bool() const { return m_name != 0; }

private:
    // 0 means that nothing has been made yet, as OpenGL does not generate this name.
    GLuint m_name = 0;
};

struct GlTextureKind {
    static GLuint Make() {
        GLuint name = 0;
        glGenTextures(1, &name);
        return name;
    }
    static void Free(GLuint name) { glDeleteTextures(1, &name); }
};
struct GlBufferKind {
    static GLuint Make() {
        GLuint name = 0;
        glGenBuffers(1, &name);
        return name;
    }
    static void Free(GLuint name) { glDeleteBuffers(1, &name); }
};
// Vertex arrays are not shared between contexts, so a name is only valid in the context that made
// it.
struct GlArrayKind {
    static GLuint Make() {
        GLuint name = 0;
        glGenVertexArrays(1, &name);
        return name;
    }
    static void Free(GLuint name) { glDeleteVertexArrays(1, &name); }
};
// Deleting a framebuffer does not delete the textures or renderbuffers attached to it, which need
// owners of their own.
struct GlFrameKind {
    static GLuint Make() {
        GLuint name = 0;
        glGenFramebuffers(1, &name);
        return name;
    }
    static void Free(GLuint name) { glDeleteFramebuffers(1, &name); }
};
struct GlStoreKind {
    static GLuint Make() {
        GLuint name = 0;
        glGenRenderbuffers(1, &name);
        return name;
    }
    static void Free(GLuint name) { glDeleteRenderbuffers(1, &name); }
};
using GlTexture = GlName<GlTextureKind>;
using GlBuffer = GlName<GlBufferKind>;
using GlArray = GlName<GlArrayKind>;
using GlFrame = GlName<GlFrameKind>;
using GlStore = GlName<GlStoreKind>;  // a renderbuffer, for samples and depths that no shader reads
