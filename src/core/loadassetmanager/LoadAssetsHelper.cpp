/*
 * Fills the containers of a helper from code, one for each call. All calls belong before the
 * helper is activated: the manager asks for the names at that moment, and wouldn't load one that
 * is added later.
 */
#include "core/loadassetmanager/LoadAssetsHelper.h"

#include "engine/render/StagePart.h"

namespace Vontra::Zan::Common::LoadAssetManager {

void DynamicLoadAssetHelper::AddTextureAsset(const std::string& name, const Material& material,
                                             const Material& dummyMaterial, Visual& renderer) {
    TextureAssetContainer& added = textureAssetContainers.emplace_back();
    added.assetName = name;
    added.renderers = {&renderer};
    added.material = material;
    added.dummyMaterial = dummyMaterial;
}

void DynamicLoadAssetHelper::AddSubTextureAsset(const std::string& name, const std::string& shaderProperty,
                                                const Material& material) {
    // There is no substitute here: until the texture comes, the material stays as it is.
    SubTextureAssetContainer& added = subTextureAssetContainers.emplace_back();
    added.assetName = name;
    added.shaderPropertyName = shaderProperty;
    added.material = material;
}

}  // namespace Vontra::Zan::Common::LoadAssetManager
