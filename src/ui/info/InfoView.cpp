#include "core/pool/IPoolManager.h"
#include "engine/platform/adverts/Adverts.h"
#include "engine/platform/device/Device.h"
#include "services/content/IDatabaseManager.h"
#include "services/localization/ILocalizationManager.h"
#include "services/panelmanager/ReturnableView.h"
#include "services/panelmanager/Screen.h"
#include "services/radio/RadioStationInfo.h"
#include "ui/info/IInfoView.h"
#include "ui/info/InfoItem.h"

namespace Vontra::Zan::Global::Info {

namespace {

struct CustomInfo {
    std::string FIELD(Icon, "", "Drawing");
    std::string FIELD(Text);  ///< a key, if it is a title
    bool FIELD(IsTitle);
};

/// "Music/NightDrive" is called "Night Drive".
std::string TitleOf(const Asset<SoundClip>& track) {
    const std::string& file = track.Name();
    std::string title;
    for (const char letter : file.substr(file.rfind('/') + 1)) {
        if (!title.empty() && std::isupper(static_cast<unsigned char>(letter))) title += ' ';
        title += letter;
    }
    return title;
}

}  // namespace

class InfoView final : public ReturnableView, public virtual IInfoView {
    COMPONENT()

    Template FIELD(titleRow);
    Template FIELD(trackRow);
    Template FIELD(userRow);
    std::vector<CustomInfo> FIELD(customInfos);

    Inject<IDatabaseManager> databaseManager;
    Inject<ILocalizationManager> localizationManager;
    Inject<IPoolManager> poolManager;
    Inject<Device> device;
    Inject<Adverts> adverts;

    Ref<Object> PART(contentTransform);
    std::vector<Ref<InfoItem>> allInfoItems;

    void Open() override {
        ReturnableView::Open();
        Clear();
        ShowRadioStations();
        for (const CustomInfo& info : customInfos) {
            info.IsTitle ? AddTitle(info.Icon, info.Text) : AddRow(trackRow, info.Icon, info.Text);
        }
        ShowUser();
    }
    void Close() override {
        ReturnableView::Close();
        Clear();
    }
    void Clear() {
        for (const Ref<InfoItem>& item : allInfoItems) {
            if (item) poolManager->ReturnToPool(item.Get());
        }
        allInfoItems.clear();
    }

    void ShowRadioStations() {
        for (const RadioStationInfo* station : databaseManager->GetAllInfoByType<RadioStationInfo>()) {
            if (station->IsSilence()) continue;
            AddRow(titleRow, station->logoSprite, station->GetName());
            for (const Asset<SoundClip>& track : station->audioClips) AddRow(trackRow, {}, TitleOf(track));
        }
    }
    void ShowUser() {
        AddTitle({}, "Your Info");
        AddUserRow("Your User ID: ", device->UniqueId());
        adverts->RequestPlayerId([self = Ref<InfoView>(this)](const std::string& id) {
            if (self && self->IsActive() && !id.empty()) self->AddUserRow("Your Advertising ID: ", id);
        });
    }
    void AddUserRow(const std::string& key, const std::string& id) {
        AddRow(userRow, {}, localizationManager->Translate(key) + " " + id);
    }
    void AddTitle(const std::string& icon, const std::string& key) {
        AddRow(titleRow, icon, localizationManager->Translate(key));
    }
    void AddRow(const Template& row, const std::string& icon, const std::string& title) {
        auto* const item = poolManager->GetFromPool<InfoItem>(row, *contentTransform);
        item->Init(icon, title);
        allInfoItems.emplace_back(item);
    }
};

}  // namespace Vontra::Zan::Global::Info
