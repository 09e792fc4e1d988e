#include "services/privacypolicy/ApplicationStartManager.h"

#include "engine/base/Log.h"
#include "engine/objects/Bundles.h"
#include "engine/objects/World.h"
#include "engine/platform/device/Device.h"
#include "engine/platform/packs/AssetPacks.h"
#include "engine/ui/graphics/Text.h"
#include "services/localization/LocalizationFile.h"
#include "services/localization/SystemLanguage.h"
#include "services/privacypolicy/PrivacyPolicyPrefs.h"

namespace Vontra::Zan::Common::PrivacyPolicy {

using namespace PrivacyPolicyKeysContainer;
using namespace Global::Localization;

namespace {

constexpr const char* MainSceneName = "Menu";
constexpr const char* AssetBundleNames[] = {"global", "menu"};
constexpr float RetryTime = 1;  // s

}  // namespace

void ApplicationStartManager::Init() {
    if (PrivacyPolicyPrefs::GetBool(GetWorld().Get<Preferences>(), PrivacyPolicyAcceptedKey)) return LoadMainScene();
    ShowHolder(false);
    linkButton->SetActive(!PolicyLink.empty());
    TranslatePolicy();
}

void ApplicationStartManager::TranslatePolicy() const {
    const auto translations = ReadLocalizationFile(GetWorld().GetFiles(), SystemLanguage(GetWorld()));
    ForEachComponent<Text>(*privacyPolicyHolder, Inactive::Included, [&](Text& text) {
        if (const std::string* const translated = translations.Find(text.GetText())) text.SetText(*translated);
    });
}

void ApplicationStartManager::ShowPrivatePolicyClicked() { GetWorld().Get<Device>().OpenAddress(PolicyLink); }

void ApplicationStartManager::AcceptButtonClicked() {
    PrivacyPolicyPrefs::SetBool(GetWorld().Get<Preferences>(), PrivacyPolicyAcceptedKey, true);
    LoadMainScene();
}

void ApplicationStartManager::CloseButtonClicked() { GetWorld().Get<Device>().Quit(); }

void ApplicationStartManager::ShowHolder(bool isLoading) {
    privacyPolicyHolder->SetActive(!isLoading);
    loadingHolder->SetActive(isLoading);
}

void ApplicationStartManager::LoadMainScene() {
    ShowHolder(true);
    Start(LoadScene());
}

Routine ApplicationStartManager::LoadScene() {
    auto& packs = GetWorld().Get<AssetPacks>();
    float done = 0;
    co_await NextFrame();
    for (const char* name : AssetBundleNames) {
        std::shared_ptr<const AssetPack> pack = packs.Request(name);
        while (pack->status != AssetPack::Status::Loaded) {
            fillImage->SetValue(done + pack->progress / 3);
            co_await NextFrame();
            if (pack->status != AssetPack::Status::Failed) continue;
            LogWarning(std::string("the asset pack ") + name + " doesn't come");
            fillImage->SetValue(done);
            co_await Seconds(RetryTime, Clock::Unscaled);
            pack = packs.Request(name);
        }
        GetWorld().Get<Bundles>().OpenForGood(pack->folder);
        done += 1.0f / 3;
    }
    const std::shared_ptr<SceneOperation> scene = GetWorld().GetScenes().Load(MainSceneName, LoadMode::Single);
    scene->Hold();
    while (scene->Progress() < 0.9f) {
        fillImage->SetValue(done + scene->Progress() / 3);
        co_await NextFrame();
    }
    fillImage->SetValue(1);
    co_await EndOfFrame();
    scene->Release();
}

}  // namespace Vontra::Zan::Common::PrivacyPolicy
