#include "platform/render/GlUniforms.h"

#include <glm/gtc/matrix_inverse.hpp>

void SetSceneUniforms(GlProgram& program, const DrawItem& item, float zoom) {
    constexpr Vec3 kSun(0.4F, 0.62F, 0.68F);  // the direction to the sun: right, up, towards the viewer
    const Camera* camera = item.camera.get();
    const Mat4 eye = camera ? glm::inverse(camera->View()) : Mat4(1);
    const Rect view = Camera::PixelsOf(camera);
    program.Set("toWorld", item.toWorld);
    program.Set("turn", glm::inverseTranspose(glm::mat3(item.toWorld)));
    program.Set("eye", camera && !camera->orthographic ? eye[3] : -eye[2]);
    program.Set("sun", glm::normalize(Vec3(eye[0]) * kSun.x + Vec3(0, kSun.y, 0) - Vec3(eye[2]) * kSun.z));
    program.Set("view", Vec4(view.x, view.y, view.width, view.height) * zoom);
    program.Set("lightmapArea", item.lightmapArea);
    program.Set("time", static_cast<float>(std::fmod(Clock::time, 3600)));
}

// ---- Materials
static float NumberOf(const MaterialValue& value) {
    if (auto* whole = std::get_if<int>(&value)) return static_cast<float>(*whole);
    auto* number = std::get_if<float>(&value);
    return number ? *number : 0;
}

static Vec4 VectorOf(const MaterialValue& value) {
    if (auto* color = std::get_if<Color>(&value)) return {color->r, color->g, color->b, color->a};
    auto* vector = std::get_if<Vec4>(&value);
    return vector ? *vector : Vec4(0);
}

const Shader* ShaderOf(const DrawItem& item) { return item.material ? item.material->shader.get() : nullptr; }

static MaterialValue ValueOf(const std::string& property, const DrawItem& item) {
    if (property == "_Lightmap") return item.lightmap;
    if (property == "_Color" && item.kind == DrawItem::Model) return item.color;
    const Shader* shader = ShaderOf(item);
    if (shader && item.values)
        if (const MaterialValue* known = shader->Find(property, *item.values)) return *known;
    return property == "_Color" ? MaterialValue(Color()) : MaterialValue(0);
}

float NumberIn(const DrawItem& item, const std::string& property) { return NumberOf(ValueOf(property, item)); }
Vec4 TintOf(const DrawItem& item) { return VectorOf(ValueOf("_Color", item)); }

static void Bind(const GlProgram::Property& property, const MaterialValue& value, GlTextures& textures) {
    glActiveTexture(GL_TEXTURE0);  // the texture may be uploaded only now, which binds it to the active unit
    auto* texture = std::get_if<Ref<Texture>>(&value);
    const GLuint found = texture && *texture ? textures.FindStandalone(*texture).texture : 0;
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(property.unit));
    glBindTexture(GL_TEXTURE_2D, found ? found : textures.StandaloneWhite());
}

void SetMaterialUniforms(const GlProgram& program, const DrawItem& item, GlTextures& textures) {
    for (const GlProgram::Property& property : program.Properties()) {
        if (property.name == "_MainTex") continue;  // the painter binds it, from GlStep::texture
        const MaterialValue value = ValueOf(property.name, item);
        const Vec4 vector = VectorOf(value);
        if (property.type == GL_SAMPLER_2D) Bind(property, value, textures);
        else if (property.type == GL_FLOAT_VEC4) glUniform4f(property.location, vector.x, vector.y, vector.z, vector.w);
        else glUniform1f(property.location, NumberOf(value));
    }
}
