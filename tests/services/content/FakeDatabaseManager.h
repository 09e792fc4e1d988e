#pragma once

#include "engine/data/Files.h"
#include "engine/objects/World.h"
#include "services/content/ContentLists.h"
#include "services/content/ContentReader.h"
#include "services/content/IDatabaseManager.h"

/// A catalogue with records of its own: `FakeDatabaseManager database("{'Item/Pill': {type: 'ItemInfo', maxCount:
/// 5}}");`.
class FakeDatabaseManager : public virtual Vontra::IDatabaseManager {
public:
    static constexpr const char* WholeGame = nullptr;  ///< in place of own records: all that the game has

    explicit FakeDatabaseManager(const char* content) {
        if (content) {
            Read(content);
        } else {
            records = Vontra::ReadContent(files, world.GetTemplates());
        }
        for (const auto& record : records) all.push_back(record.get());
    }

private:
    void Read(const char* content) {
        files.Mount(TEST_DATA);
        Vontra::ContentReader reader(world.GetTemplates());
        reader.Add("content", engine::Value::Parse(content, "content"), nullptr);
        records = reader.Finish();
    }
    const Vontra::IInfo* Find(std::string_view infoName) const override {
        for (const Vontra::IInfo* info : all) {
            if (info->GetName() == infoName) return info;
        }
        return nullptr;
    }
    const std::vector<const Vontra::IInfo*>& All() const override { return all; }

    engine::Files files{GAME_DATA};
    engine::World world{files};
    Vontra::Records records;
    std::vector<const Vontra::IInfo*> all;
};
