#pragma once
#include "platform/assets/Bundle.h"

// What waits for a bundle and then takes something from it. Routines can wait on each.
class ABLoadOperation : public Object {
    FIELDS(ABLoadOperation, void)
public:
    explicit ABLoadOperation(std::string assetBundleName);
    bool Update();  // once per frame; false when it needs no more
    virtual bool IsDone() const;
    virtual float Progress() const;
    void Dispose();  // done, with nothing

    bool Done() const { return IsDone(); }
    const std::string& AssetBundleName() const { return m_AssetBundleName; }

protected:
    virtual void Start(Bundle& bundle) = 0;  // it and all that it needs are open

private:
    std::string m_AssetBundleName;
    bool m_started = false, m_ForceDone = false;
};

class ABLoadAssetOperation : public ABLoadOperation {
    FIELDS(ABLoadAssetOperation, ABLoadOperation)
public:
    ABLoadAssetOperation(std::string assetBundleName, std::string assetName, const std::type_info& type);
    bool IsDone() const override;
    float Progress() const override;
    Ref<Asset> GetAsset() const;  // empty when there is none of that name and kind

protected:
    void Start(Bundle& bundle) override;

private:
    std::string m_AssetName;
    const std::type_info& m_Type;
    std::optional<AssetLoad> m_Request;
};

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

class ABPreLoadAssetOperation : public ABLoadOperation {
    FIELDS(ABPreLoadAssetOperation, ABLoadOperation)
public:
    using ABLoadOperation::ABLoadOperation;

protected:
    void Start(Bundle& bundle) override;
};
