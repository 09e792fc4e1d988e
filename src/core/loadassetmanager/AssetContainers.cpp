/*
 * Passes each step in the life of an asset on to the containers that carry its name, which then
 * change their materials or model views. Several containers, even of different kinds, may share a
 * name, and each of them is told. A container shows its substitute from PrepareToLoad until
 * AssetLoaded brings an asset of its own kind; DeInit lets go of it again.
 */
#include "core/loadassetmanager/AssetContainers.h"

#include <algorithm>

namespace Vontra::Zan::Common::LoadAssetManager {

namespace {

constexpr NameId mainTexture("_MainTex");

void Dress(const std::vector<Ref<Visual>>& renderers, const Material& material) {
    for (const Ref<Visual>& renderer : renderers) {
        if (renderer) renderer->SetMaterial(material);
    }
}

void Show(const std::vector<Ref<ModelView>>& models, const std::string& name) {
    for (const Ref<ModelView>& view : models) {
        if (view) view->SetModel(name);
    }
}

}  // namespace

bool TextureAssetContainer::IsLoaded() const { return material.GetTexture(mainTexture) != nullptr; }
void TextureAssetContainer::PrepareToLoad() { Dress(renderers, dummyMaterial); }
void TextureAssetContainer::AssetLoaded(const LoadedAsset& asset) {
    if (!asset.texture) return;
    material.SetTexture(mainTexture, asset.texture);
    Dress(renderers, material);
}
// Only the texture is let go of: the renderers aren't told to wear anything else.
void TextureAssetContainer::DeInit() { material.Forget(mainTexture); }

void SubTextureAssetContainer::AssetLoaded(const LoadedAsset& asset) {
    if (asset.texture) material.SetTexture(shaderPropertyName, asset.texture);
}

// A view that is gone doesn't hold this up, and without any views the answer is yes.
bool MeshAssetContainer::IsLoaded() const {
    return std::all_of(models.begin(), models.end(),
                       [](const Ref<ModelView>& view) { return !view || !view->ModelName().empty(); });
}
void MeshAssetContainer::PrepareToLoad() { Show(models, dummyMesh); }
void MeshAssetContainer::AssetLoaded(const LoadedAsset& asset) {
    if (asset.model) Show(models, asset.model->name);
}
void MeshAssetContainer::DeInit() { Show(models, {}); }

template <class Visit>
void ContainerHelper::ForEach(Visit visit) const {
    for (const auto& each : textureAssetContainers) visit(each);
    for (const auto& each : meshAssetContainers) visit(each);
    for (const auto& each : subTextureAssetContainers) visit(each);
}

template <class Visit>
void ContainerHelper::ForEach(const std::string& assetName, Visit visit) {
    // The shared walk hands out const containers. This overload isn't const itself, so the cast
    // only takes back what the walk has added.
    ForEach([&]<class Container>(const Container& each) {
        if (each.assetName == assetName) visit(const_cast<Container&>(each));
    });
}

// A name that two containers share comes twice.
std::vector<std::string> ContainerHelper::GetAssetNames() const {
    std::vector<std::string> names;
    ForEach([&](const AssetContainer& each) { names.push_back(each.assetName); });
    return names;
}
void ContainerHelper::PrepareToLoad(const std::string& assetName) {
    ForEach(assetName, [](auto& each) { each.PrepareToLoad(); });
}
void ContainerHelper::AssetLoaded(const LoadedAsset& asset, const std::string& assetName) {
    ForEach(assetName, [&](auto& each) { each.AssetLoaded(asset); });
}
bool ContainerHelper::IsLoaded() const {
    bool isLoaded = true;
    // Asks every container, even after a no; a helper without containers counts as loaded.
    ForEach([&](const auto& each) { isLoaded &= each.IsLoaded(); });
    return isLoaded;
}
void ContainerHelper::DeInit(const std::string& assetName) {
    ForEach(assetName, [](auto& each) { each.DeInit(); });
}

}  // namespace Vontra::Zan::Common::LoadAssetManager
