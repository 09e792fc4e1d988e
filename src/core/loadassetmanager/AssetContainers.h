#pragma once

#include "core/loadassetmanager/ILoadAssetHelper.h"
#include "engine/objects/ObjectReader.h"
#include "engine/render/models/ModelView.h"

namespace Vontra::Zan::Common::LoadAssetManager {

/// Something that shows one asset. What is loaded under its name but is of another kind changes nothing.
struct AssetContainer {
    std::string FIELD(assetName);
};

/// A texture on a material. Who wears the material wears another one until the texture is there.
struct TextureAssetContainer : AssetContainer {
    std::vector<Ref<Visual>> FIELD(renderers);
    Material FIELD(material);
    Material FIELD(dummyMaterial);

    bool IsLoaded() const;
    void PrepareToLoad();
    void AssetLoaded(const LoadedAsset& asset);
    void DeInit();
};

/// A further texture of a material that is worn already.
struct SubTextureAssetContainer : AssetContainer {
    std::string FIELD(shaderPropertyName);
    Material FIELD(material);

    bool IsLoaded() const { return true; }
    void PrepareToLoad() {}
    void AssetLoaded(const LoadedAsset& asset);
    void DeInit() { material.Forget(shaderPropertyName); }
};

/// A model, and a simpler one until it is there.
struct MeshAssetContainer : AssetContainer {
    std::vector<Ref<ModelView>> FIELD(models);
    std::string FIELD(dummyMesh, "", "Model");  // none: nothing is seen

    bool IsLoaded() const;
    void PrepareToLoad();
    void AssetLoaded(const LoadedAsset& asset);
    void DeInit();
};

/// A helper that shows its assets by such containers.
class ContainerHelper : public virtual ILoadAssetHelper {
public:
    std::vector<std::string> GetAssetNames() const override;
    void PrepareToLoad(const std::string& assetName) override;
    void AssetLoaded(const LoadedAsset& asset, const std::string& assetName) override;
    bool IsLoaded() const override;
    void DeInit(const std::string& assetName) override;

protected:
    std::vector<TextureAssetContainer> FIELD(textureAssetContainers);
    std::vector<MeshAssetContainer> FIELD(meshAssetContainers);
    std::vector<SubTextureAssetContainer> FIELD(subTextureAssetContainers);

private:
    template <class Visit>
    void ForEach(Visit visit) const;
    template <class Visit>
    void ForEach(const std::string& assetName, Visit visit);
};

}  // namespace Vontra::Zan::Common::LoadAssetManager
