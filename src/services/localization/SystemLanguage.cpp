#include "services/localization/SystemLanguage.h"

#include "core/extensions/UpperCase.h"
#include "engine/data/Files.h"
#include "engine/objects/World.h"
#include "engine/platform/device/Device.h"
#include "services/localization/LocalizationFile.h"

namespace Vontra::Zan::Global::Localization {

LanguageType SystemLanguage(engine::World& world) {
    const auto* const device = world.Find<engine::Device>();
    const std::string spoken = device ? UpperCase(device->Language()) : "";
    for (const engine::EnumNames::Member& each : NamesOf(LanguageType()).Members()) {
        const auto language = static_cast<LanguageType>(each.value);
        const bool isSpoken = UpperCase(std::string(each.name)) == spoken;
        if (isSpoken && world.GetFiles().Has(LocalizationFilePath(language))) return language;
    }
    return LanguageType::En;
}

}  // namespace Vontra::Zan::Global::Localization
