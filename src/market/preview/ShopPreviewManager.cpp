#include <algorithm>
#include <unordered_map>

#include "core/Manager.h"
#include "core/pool/IPoolManager.h"
#include "engine/math/Scalar.h"
#include "market/preview/IModelPreviewManager.h"
#include "market/preview/PreviewPoints.h"
#include "services/uicamera/IUICameraManager.h"

namespace Vontra::Zan::Global::Market {

DEFINE_COMPONENT(PreviewPoints)

class ShopPreviewManager final : public Component, public virtual IShopPreviewManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr float MoveCameraSpeed = 15;  // shares of the way a second
    static constexpr float MinimumDistance = 0.1f;

    Template FIELD(shopContainerPrefab);
    Vec3 FIELD(startShopPosition, {0, -1000, 0}, "m");

    Inject<IPoolManager> poolManager;
    Inject<IUICameraManager> uiCameraManager;
    Inject<IShopModelPreviewManager> shopModelPreviewManager;

    Ref<Object> shopContainer;
    Ref<PreviewPoints> points;
    Ref<Object> newCameraPoint;                                         // that the camera is on its way to
    std::unordered_map<const TemplateData*, Ref<Object>> modelsInShop;  // by their templates

    void PostResolved() override {
        shopContainer = &poolManager->GetFromPool(shopContainerPrefab, startShopPosition);
        points = FindComponent<PreviewPoints>(*shopContainer);
        MoveCameraTo(FindPoint(points->CameraPositions, PreviewCategory::MainMenu), CameraMove::Instant);
    }

    static Object* FindPoint(const std::vector<PreviewPosition>& positions, MarketCategoryType category) {
        const auto found = std::ranges::find(positions, category, &PreviewPosition::MarketCategoryType);
        return found == positions.end() ? nullptr : found->Point.Get();
    }
    static Object* FindPoint(const std::vector<PreviewPosition>& positions, PreviewCategory category) {
        const auto found = std::ranges::find(positions, category, &PreviewPosition::PreviewCategory);
        return found == positions.end() ? nullptr : found->Point.Get();
    }

    // The camera

    void SetCameraByMarketCategory(MarketCategoryType category, CameraMove move) override {
        MoveCameraTo(FindPoint(points->CameraPositions, category), move);
    }
    void MoveCameraTo(Object* point, CameraMove move) {
        if (!point) return;
        newCameraPoint = point;
        if (move == CameraMove::Instant || !Owner().IsActiveInHierarchy()) ArriveAtPoint();
    }
    void ArriveAtPoint() {
        const Transform& pose = newCameraPoint->Pose();
        uiCameraManager->SetCameraPositionAndRotation(pose.Position(), pose.Rotation());
        newCameraPoint = {};
    }
    void OnFrame() override {
        if (!newCameraPoint) return;
        const Transform& pose = newCameraPoint->Pose();
        const float share = Clamp01(GetTime().UnscaledDelta() * MoveCameraSpeed);
        const Vec3 position = Lerp(uiCameraManager->GetCameraPosition(), pose.Position(), share);
        if ((pose.Position() - position).SquaredLength() < MinimumDistance) return ArriveAtPoint();
        const Quat rotation = Quat::Euler(uiCameraManager->GetCameraRotation());
        uiCameraManager->SetCameraPositionAndRotation(position, Slerp(rotation, pose.Rotation(), share));
    }

    // Models

    void ViewModel(const Template& model, MarketCategoryType category, RectTransform* place, CameraMove move) override {
        Show(model, category, place, move);
    }
    void ViewModel(const Template& model, PreviewCategory category, RectTransform* place, CameraMove move) override {
        Show(model, category, place, move);
    }
    template <class Category>
    void Show(const Template& model, Category category, RectTransform* place, CameraMove move) {
        shopContainer->SetActive(true);
        Object* point = FindPoint(points->ModelsPositions, category);
        if (!point) point = FindPoint(points->ModelsPositions, PreviewCategory::Default);
        shopModelPreviewManager->StartShow(model, point ? point->Pose().Position() : Vec3(), place);
        modelsInShop[model.Data()] = shopModelPreviewManager->GetTargetModel();
        MoveCameraTo(FindPoint(points->CameraPositions, category), move);
    }
    void StopShow() override {
        shopModelPreviewManager->StopShow();
        shopContainer->SetActive(false);
    }
    Object* GetTargetModel() const override { return shopModelPreviewManager->GetTargetModel(); }
    void SetShopContainerActive(bool active) override { shopContainer->SetActive(active); }

    Object* Shown(const Template& model) const {
        const auto found = modelsInShop.find(model.Data());
        return found == modelsInShop.end() ? nullptr : found->second.Get();
    }
    bool CheckModel(const Template& model) const override { return Shown(model); }
    void SetModelPosition(const Template& model, Vec3 position, bool isLocalPosition) override {
        Object* const shown = Shown(model);
        if (!shown) return;
        if (isLocalPosition) {
            shown->Pose().SetLocalPosition(position);
        } else {
            shown->Pose().SetPosition(position);
        }
    }
    void SetModelRotation(const Template& model, Vec3 eulerAngles) override {
        if (Object* const shown = Shown(model)) shown->Pose().SetRotation(Quat::Euler(eulerAngles));
    }
};

}  // namespace Vontra::Zan::Global::Market
