#include "services/content/ContentCheck.h"

#include <algorithm>
#include <filesystem>

#include "engine/base/Log.h"
#include "engine/data/Files.h"
#include "engine/objects/TemplateData.h"
#include "engine/objects/World.h"
#include "engine/ui/testing/TemplateCheck.h"
#include "services/content/ContentLists.h"
#include "services/content/ContentNames.h"
#include "services/localization/LocalizationFile.h"

namespace Vontra::Zan::Global::Content {

namespace {

/// Collects mistakes; each is told once, however often it is met.
class Mistakes {
public:
    void Add(const std::string& mistake) {
        if (std::find(all.begin(), all.end(), mistake) == all.end()) all.push_back(mistake);
    }
    void Add(const std::vector<std::string>& mistakes) {
        for (const std::string& mistake : mistakes) Add(mistake);
    }
    template <class Read>
    void AddThoseOf(Read read) {
        try {
            read();
        } catch (const DataError& error) {
            Add(error.what());
        }
    }

    std::vector<std::string> all;
};

void CheckFolders(const Files& files, Mistakes& mistakes) {
    for (const std::string& path : files.List("content")) {
        const auto isItsFolder = [&](const ContentList& list) {
            return path.starts_with(std::string(list.folder) + "/");
        };
        const auto list = std::find_if(contentLists.begin(), contentLists.end(), isItsFolder);
        const std::string file = "content/" + path + ".json5";
        if (list == contentLists.end()) {
            if (path != "Keys") mistakes.Add(file + ": the catalogue has no such folder");
        } else if (!Class::Find(list->record)) {
            mistakes.Add(file + ": there is no " + list->record + " yet");
        }
    }
}

/// Each key needs its record, save for the empty choice and in categories without any: these are still to come.
void CheckKeys(const Records& records, const ContentNames& names, Mistakes& mistakes) {
    std::set<std::string_view> used;
    for (const auto& record : records) used.insert(record->GetName());
    for (const ContentList& list : contentLists) {
        if (list.state == ContentList::Partly || !list.keys) continue;
        const auto& keys = *names.Find(list.keys);
        if (std::ranges::none_of(keys, [&](const std::string& key) { return used.contains(key); })) continue;
        for (const std::string& key : keys) {
            if (used.contains(key) || key == "None" || key.ends_with("/None")) continue;
            mistakes.Add(std::string("content/") + list.folder + ": \"" + key + "\" has no record");
        }
    }
}

std::vector<std::string> CheckAll(const Files& files, const ContentNames& names) {
    World world(files);
    world.GetAssets().names = &names;
    Mistakes mistakes;
    mistakes.Add(CheckTemplates(files, &names));
    for (const std::string& scene : files.List("scenes")) {
        mistakes.AddThoseOf([&] { world.GetTemplates().ReadScene(scene); });
    }
    world.GetAssets().ReadAll();
    std::vector<std::string> complaints;
    mistakes.AddThoseOf([&] { CheckKeys(CheckRecords(files, world.GetTemplates(), complaints), names, mistakes); });
    mistakes.Add(complaints);
    mistakes.Add(world.GetTemplates().Mistakes());
    mistakes.Add(world.GetAssets().Mistakes());
    for (const EnumNames::Member& each : NamesOf(Localization::LanguageType()).Members()) {
        const auto language = static_cast<Localization::LanguageType>(each.value);
        if (!files.Has(Localization::LocalizationFilePath(language))) continue;
        mistakes.AddThoseOf([&] { Localization::ReadLocalizationFile(files, language); });
    }
    CheckFolders(files, mistakes);
    return mistakes.all;
}

}  // namespace

std::vector<std::string> CheckContent(const std::string& dataFolder) {
    Files files(dataFolder);
    for (const auto& pack : std::filesystem::directory_iterator(dataFolder + "/packs"))
        files.Mount(pack.path().string());

    const LogCapture log;  // what is wrong is told by the mistakes
    try {
        return CheckAll(files, ContentNames(files));
    } catch (const DataError& error) {
        return {error.what()};  // without the names nothing else can be judged
    }
}

}  // namespace Vontra::Zan::Global::Content
