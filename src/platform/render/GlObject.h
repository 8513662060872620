/*
 * Holds the name of one OpenGL object, makes it at the first Get and frees it in the destructor.
 * The Kind structs supply the matching pairs of OpenGL calls, so that one template serves all
 * sorts of objects. The first Get and the destruction of a filled owner need a current OpenGL
 * context.
 */
#pragma once
#include <epoxy/gl.h>

#include <utility>

// Owns an OpenGL object, which is created on demand and deleted with its owner.
template <class Kind>
class GlObject {
public:
    // Has to be declared, because the move constructor suppresses the implicit one.
    GlObject() = default;
    GlObject(GlObject&& other) noexcept : m_name(std::exchange(other.m_name, 0)) {}
    GlObject& operator=(GlObject&& other) noexcept {
        // Assigning {} frees the object at once: the temporary receives the old name and is
        // destroyed at the end of the statement.
        std::swap(m_name, other.m_name);
        return *this;
    }
    ~GlObject() {
        if (m_name) Kind::Free(m_name);
    }
    // Not const, since the first call makes the object. Later calls return the same name until the
    // owner is moved from or assigned to.
    GLuint Get() {
        if (!m_name) m_name = Kind::Make();
        return m_name;
    }
    // Tells whether an object exists without making one, unlike Get.
    explicit operator bool() const { return m_name != 0; }

private:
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

// A vertex array remembers its index buffer and attribute setup, and belongs to the context that
// made it.
struct GlVertexArrayKind {
    static GLuint Make() {
        GLuint name = 0;
        glGenVertexArrays(1, &name);
        return name;
    }
    static void Free(GLuint name) { glDeleteVertexArrays(1, &name); }
};

// Owns the framebuffer alone; its attachments are not deleted with it.
struct GlFramebufferKind {
    static GLuint Make() {
        GLuint name = 0;
        glGenFramebuffers(1, &name);
        return name;
    }
    static void Free(GLuint name) { glDeleteFramebuffers(1, &name); }
};

struct GlRenderbufferKind {
    static GLuint Make() {
        GLuint name = 0;
        glGenRenderbuffers(1, &name);
        return name;
    }
    static void Free(GLuint name) { glDeleteRenderbuffers(1, &name); }
};

using GlTexture = GlObject<GlTextureKind>;
using GlBuffer = GlObject<GlBufferKind>;
using GlVertexArray = GlObject<GlVertexArrayKind>;
using GlFramebuffer = GlObject<GlFramebufferKind>;
using GlRenderbuffer = GlObject<GlRenderbufferKind>;  // for samples and depths that no shader reads
