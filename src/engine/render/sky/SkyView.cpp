/*
 * Gives the stage a copy of the sky, with this view's heading if it has one, and takes it back on
 * hiding; `stage` is null while hidden.
 */
#include "engine/render/sky/SkyView.h"

#include "engine/render/Stage.h"

namespace engine {

void SkyView::SetSky(Asset<Sky> value) {
    sky = value;
    if (stage) Show(*stage);
}

void SkyView::Show(Stage& shownOn) {
    stage = &shownOn;
    Sky light = sky ? *sky : Sky();
    if (sunHeading >= 0) light.sunHeading = sunHeading;
    stage->SetSky(this, light);
}

void SkyView::Hide() {
    stage->ForgetSky(this);
    stage = nullptr;
}

}  // namespace engine
