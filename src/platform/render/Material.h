#pragma once
#include "platform/render/Shader.h"

// A shader with values for its properties. Values for properties that the shader does not have are kept, but have no effect.
struct Material : Asset {
    Ref<Shader> shader;
    Ref<Texture> mainTexture;  // the value of "_MainTex"
    std::set<std::string, std::less<>> keywords;
    int queue = -1;  // -1: the shader's
    bool shared = true;  // an asset that several renderers may use; false for materials made or copied by code

    static Ref<Material> Make(Ref<Shader> shader);
    Ref<Material> Copy() const;
    void CopyFrom(const Material& other);  // everything but the name and `shared`
    void Destroy() { End(); }

    bool Has(std::string_view property) const;
    // T: float, int, Color, Vec4 or Ref<Texture>. The two kinds of numbers are converted, as are colours and vectors. A missing
    // property is 0 or empty.
    template <class T>
    T Get(std::string_view property) const {
        T result{};
        Read(property, result);
        return result;
    }
    void Set(std::string_view property, MaterialValue value);
    std::string Tag(std::string_view tag) const;  // empty when the shader has none
    int Queue() const;
    bool Grey() const;  // drawn without colour
    std::shared_ptr<const MaterialValues> Values() const { return m_values; }  // a snapshot, which the next Set does not change

    // Reads {"shader": "UI/Grey", "queue": 3000, "keywords": ["A"], "_Color": "#FF0000", "_Speed": 0.5}. `texture` looks up a
    // texture by its path.
    void ReadJson(const JsonView& from, FunctionRef<Ref<Texture>(std::string_view path)> texture);

private:
    void Read(std::string_view property, float& to) const;
    void Read(std::string_view property, int& to) const;
    void Read(std::string_view property, Color& to) const;
    void Read(std::string_view property, Vec4& to) const;
    void Read(std::string_view property, Ref<Texture>& to) const;
    const MaterialValue* Find(std::string_view property) const;
    std::shared_ptr<MaterialValues> m_values = std::make_shared<MaterialValues>();
};
