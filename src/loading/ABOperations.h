#pragma once
#include "platform/assets/Bundle.h"

// Waits for a bundle and then loads something from it. Routines can wait for the operation with co_await.
class ABLoadOperation : public Object {
    FIELDS(ABLoadOperation, void)
public:
    explicit ABLoadOperation(std::string assetBundleName);
    bool Update();  // called once per frame; returns false when it need not be called again
    virtual bool IsDone() const;
    virtual float Progress() const;
    void Dispose();  // ends the operation without a result

    bool Done() const { return IsDone(); }
    const std::string& AssetBundleName() const { return m_AssetBundleName; }

protected:
    virtual void Start(Bundle& bundle) = 0;  // called when the bundle and its dependencies are open

private:
    std::string m_AssetBundleName;
    bool m_started = false;  // the bundle has been loaded, or loading it has failed
    bool m_ForceDone = false;  // ended without a result
};

// Loads an asset from a bundle.
class ABLoadAssetOperation : public ABLoadOperation {
    FIELDS(ABLoadAssetOperation, ABLoadOperation)
public:
    ABLoadAssetOperation(std::string assetBundleName, std::string assetName, const std::type_info& type);
    bool IsDone() const override;
    float Progress() const override;
    Ref<Asset> GetAsset() const;  // empty if there is no asset with this name and type

protected:
    void Start(Bundle& bundle) override;

private:
    std::string m_AssetName;
    const std::type_info& m_Type;
    std::optional<AssetLoad> m_Request;
};

// Loads a scene from a bundle.
class ABLoadSceneOperation : public ABLoadOperation {
    FIELDS(ABLoadSceneOperation, ABLoadOperation)
public:
    ABLoadSceneOperation(std::string assetBundleName, std::string sceneName, bool isAdditive);
    bool IsDone() const override;
    float Progress() const override;

protected:
    void Start(Bundle& bundle) override;

private:
    std::string m_SceneName;
    bool m_IsAdditive;
    std::optional<SceneLoad> m_Request;
};

// Only opens a bundle, without loading anything from it.
class ABPreLoadAssetOperation : public ABLoadOperation {
    FIELDS(ABPreLoadAssetOperation, ABLoadOperation)
public:
    using ABLoadOperation::ABLoadOperation;

protected:
    void Start(Bundle& bundle) override;
};
