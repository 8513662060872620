#pragma once
#include "battle/rendering/MaterialUpdater.h"

class MaterialRenderer;

enum class MaterialCreateType {
    NewAndCopyProperty,  // uses a copy of the prototype
    Assignment  // uses the prototype itself
};

// A material for one slot of a model, with animated properties. The derived classes are the possible looks of an actor, such as
// stone or ice.
class IMaterial : public Object {
    FIELDS(IMaterial, void)
    OPTIONAL_FIELDS(IMaterial, Name, ShaderName, Material, PrototypeMaterial, DataMaterial)
public:
    IMaterial(std::string name, Ref<::Material> prototypeMaterial, MaterialCreateType materialCreateType);

    std::string Name, ShaderName;
    Ref<::Material> Material;  // assigned to the renderers
    Ref<::Material> PrototypeMaterial;  // source of the copy
    Ref<::Material> DataMaterial;  // source of the latest texture and colour
    std::vector<MaterialUpdater> MaterialUpdaters;

    virtual void CopyProperty(Ref<::Material> dataMaterial);
    void Update();
    void Reset();
    // Both affect the first updater of that property.
    void Start(std::string propertyName);
    void Restart(std::string propertyName);
    bool IsFinished(std::string propertyName);
    MaterialUpdater* GetMaterialUpdater(std::string propertyName);  // null if there is none

protected:
    struct Animation {  // of an animated property
        float from = 0, to = 0;
        float seconds = 0;
    };

    void AddUpdater(std::string property, MaterialUpdaterInterpolationType curve, MaterialUpdaterResetType reset,
                    Animation animation);
    void AddConstantRimWidth();  // keeps the material's own rim width during a flash
    void CopyAll(Ref<::Material> dataMaterial);  // copies everything but the shader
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

class DoubleSidedMaterial : public IMaterial {  // replaces the base material, and uses its name
    FIELDS(DoubleSidedMaterial, IMaterial)
public:
    DoubleSidedMaterial(Ref<::Material> prototype, MaterialCreateType type);
    void CopyProperty(Ref<::Material> dataMaterial) override;
};

class MaterialHelper {
public:
    // Creates one of the six kinds. Throws for any other name, and for a material that is not loaded: windows load only two.
    static Owned<IMaterial> CreateMaterial(std::string materialName, MaterialRenderer& materialRenderer);

private:
    static Ref<Material> FindPrototype(std::string materialName, MaterialRenderer& materialRenderer);
};
