#include <cstdio>

#include "engine/app/App.h"
#include "engine/base/Log.h"
#include "engine/window/Notice.h"
#include "services/content/ContentCheck.h"

int main(int count, char** arguments) {
    engine::Options options;
    try {
        options = engine::Options::Parse({arguments + 1, arguments + count});
        if (options.help) {
            std::printf("zan [options]\n%s", engine::Options::Help);
            return 0;
        }
#ifdef DEVELOPMENT
        for (const std::string& mistake : Vontra::Zan::Global::Content::CheckContent(options.data))
            engine::LogError(mistake);
#endif
        return engine::App(options).Run();
    } catch (const std::exception& error) {
        std::fprintf(stderr, "zan: %s\n", error.what());
        if (!options.headless && options.script.empty()) engine::ShowNotice("Zan", error.what());
        return 2;
    }
}
