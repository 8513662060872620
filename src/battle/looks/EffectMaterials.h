#pragma once
#include "battle/looks/MaterialUpdater.h"

class MaterialRenderer;

enum class MaterialCreateType {
    NewAndCopyProperty,  // a material of its own
    Assignment  // the prototype itself
};

// One look of one material slot of a model, with the curves that move it.
class IMaterial : public Object {
    FIELDS(IMaterial, void)
    OPTIONAL_FIELDS(IMaterial, Name, ShaderName, Material, PrototypeMaterial, DataMaterial)
public:
    IMaterial(std::string name, Ref<::Material> prototypeMaterial, MaterialCreateType materialCreateType);

    std::string Name, ShaderName;
    Ref<::Material> Material;  // what is put on renderers
    Ref<::Material> PrototypeMaterial, DataMaterial;  // what it was made from; whose picture and colour it took last
    std::vector<MaterialUpdater> MaterialUpdaters;

    virtual void CopyProperty(Ref<::Material> dataMaterial);
    void Update();
    void Reset();
    void Start(std::string propertyName), Restart(std::string propertyName);  // the first curve of that property
    bool IsFinished(std::string propertyName);
    MaterialUpdater* GetMaterialUpdater(std::string propertyName);  // may be null

protected:
    void AddUpdater(std::string property, MaterialUpdaterInterpolationType curve, MaterialUpdaterResetType reset, float from,
                    float to, float duration);
    void AddOwnFlash();  // holds its own rim
    void CopyAll(Ref<::Material> dataMaterial);  // all but the shader
};

class BaseMaterial : public IMaterial {
    FIELDS(BaseMaterial, IMaterial)
public:
    BaseMaterial(Ref<::Material> prototype, MaterialCreateType type);
    void CopyProperty(Ref<::Material> dataMaterial) override;
};
class StoneMaterial : public IMaterial {
    FIELDS(StoneMaterial, IMaterial)
public:
    StoneMaterial(Ref<::Material> prototype, MaterialCreateType type);
    void SetLightDir(Vec4 lightDir);
};
class IceMaterial : public IMaterial {
    FIELDS(IceMaterial, IMaterial)
public:
    IceMaterial(Ref<::Material> prototype, MaterialCreateType type);
    void SetHeight(float height);
};
class TransparentMaterial : public IMaterial {
    FIELDS(TransparentMaterial, IMaterial)
public:
    TransparentMaterial(Ref<::Material> prototype, MaterialCreateType type);
};
class DissolveMaterial : public IMaterial {
    FIELDS(DissolveMaterial, IMaterial)
public:
    DissolveMaterial(Ref<::Material> prototype, MaterialCreateType type);
};
class DoubleSidedMaterial : public IMaterial {  // takes the place of the base, and its name
    FIELDS(DoubleSidedMaterial, IMaterial)
public:
    DoubleSidedMaterial(Ref<::Material> prototype, MaterialCreateType type);
    void CopyProperty(Ref<::Material> dataMaterial) override;
};

class MaterialHelper {
public:
    // Of the six kinds; any other name throws, and so does one that has no material here: windows only load two.
    static Owned<IMaterial> CreateMaterial(std::string materialName, MaterialRenderer& materialRenderer);

private:
    static Ref<Material> FindPrototype(std::string materialName, MaterialRenderer& materialRenderer);
};
