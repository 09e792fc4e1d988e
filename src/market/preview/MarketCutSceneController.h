#pragma once

#include "core/Manager.h"
#include "engine/objects/ObjectReader.h"
#include "market/preview/ShopMannequin.h"

namespace Vontra::Zan::Global::Market {

/// Stands on the root of a shop. The shop is seen in two ways: by itself, and with something that he looks at.
class MarketCutSceneController final : public Component {
    DECLARE_COMPONENT()
public:
    void SetCutSceneState(bool isIdle);
    /// He stands in it until it is let go, or nowhere if there is no place for him.
    void SetMannequinControl(ShopMannequin& mannequin) const;

    const Transform& CameraPlace() const { return cutScene->Find("CameraPlace")->Pose(); }
    Object* ShopModelPlace() const { return FindPlace(Owner(), "ShopModelPlace"); }  ///< or null
    Object* InteriorPlace() const { return FindPlace(Owner(), "InteriorPlace"); }    ///< or null

    /// Of all skies the last one counts: when others have come and gone, its own has to come again.
    void ShowLight() const;

    /// The player turns what he looks at: -1 to 1. Left alone, it comes to rest, and turns back after a while.
    void SetInput(float x);

private:
    static Object* FindPlace(const Object& below, std::string_view name);
    void OnStarted() override;
    void OnFrame() override;

    Ref<Object> PART(idleCutScene);
    Ref<Object> PART(presentCutScene);
    Ref<Object> cutScene;      // the one of them that is seen
    Ref<Object> rotatedPlace;  // null: nothing turns here
    Quat rest;
    float angle = 0;      // degrees/frame
    float holdTimer = 0;  // s
};

}  // namespace Vontra::Zan::Global::Market
