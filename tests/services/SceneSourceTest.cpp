/*
 * Follows scenes from where their data lies to where their objects exist: files of the program, a
 * pack folder, or bundles that an HTTP server sends. The fixture writes a small database and its
 * files, and Start then brings up the loader, the packs and the network manager over them. A
 * downloaded scene takes two steps, Download and then Load, each of which asks the loader and then
 * runs the world for a while. The tests look at the scenes, at the mounted files and at the disk.
 */
#include <doctest/doctest.h>

#include <map>

#include "engine/base/Log.h"
#include "engine/objects/Bundles.h"
#include "engine/platform/Platform.h"
#include "engine/platform/device/SimulatedDevice.h"
#include "services/assetdeliverymanager/IAssetDeliveryManager.h"
#include "services/loading/ILoadingView.h"
#include "services/loadscene/ILoadSceneManager.h"
#include "services/networkresources/INetworkResourcesManager.h"
#include "tests/Heard.h"
#include "tests/TestContext.h"
#include "tests/engine/platform/TestFolder.h"
#include "tests/engine/platform/TestServer.h"
#include "tests/services/panelmanager/FakeView.h"
#include "world/staticbatching/ISemistaticBatchingManager.h"

using namespace Vontra;

namespace {

struct FakeLoadingView : FakeView<ILoadingView> {
    void Open(const std::string&) override {}
};

/// Scenes that come with the program (Hall), in a pack (Cellar), and from a server: Arena and Pit, both with cages.
struct Fixture {
    // Members go in reverse order, so the folder outlives all that reads it, the pages outlive the
    // server that sends them, and the view outlives the context that is given it.
    TestFolder folder;
    // Each page is a bundle: an object from file paths to the contents of those files. Neither
    // scene bundle has the Cage template it uses; that comes from the third.
    std::map<std::string, std::string> pages{{"/arena.v2", "{'scenes/Arena.json5': {objects: [{template: 'Cage'}]}}"},
                                             {"/pit", "{'scenes/Pit.json5': {objects: [{template: 'Cage'}]}}"},
                                             {"/cages", "{'templates/Cage.json5': {}}"}};
    TestServer server;
    FakeLoadingView loadingView;
    TestContext test{loadingView};
    ILoadSceneManager* loader = nullptr;
    INetworkResourcesManager* network = nullptr;

    Fixture() {
        for (const char* name : {"databases", "scenes", "packs", "packs/cellar", "packs/cellar/scenes", "Bundles"}) {
            std::filesystem::create_directory(folder / name);
        }
        folder.Write("databases/Test.json5", R"({scenes: [
            {SceneName: "Hall", SceneType: "Mission"},
            {SceneName: "Cellar", SceneType: "SubLocation"},
            {SceneName: "Arena", SceneType: "SubLocation", BundleName: "arena"},
            {SceneName: "Pit", SceneType: "SubLocation", BundleName: "pit"},
        ]})");
        folder.Write("scenes/Hall.json5", "{objects: [{name: 'Door'}]}");
        folder.Write("packs/cellar/scenes/Cellar.json5", "{objects: [{name: 'Barrel'}]}");
        // Looks the page up at each request, so that a test can change or remove it between two
        // downloads.
        server.server.Get(".*", [this](const httplib::Request& request, httplib::Response& response) {
            const auto page = pages.find(request.path);
            response.status = page == pages.end() ? 404 : 200;
            if (page != pages.end()) response.set_content(page->second, "application/octet-stream");
        });
        test.files.Mount(folder.path);
        test.world.AddSystem<Bundles>(test.files);
        AddPlatform(test.world, test.files, {folder.path, folder / "packs", folder.path}, nullptr);
    }

    void Start() {
        loader = &test.Start<ILoadSceneManager>("{scenesDatabase: 'Test'}");
        test.Start<ISemistaticBatchingManager>();
        test.Start<IAssetDeliveryManager>("{SceneBundles: [{SceneName: 'Cellar', BundleName: 'cellar'}]}");
        std::string settings = R"({
            SceneBundles: [
                {BundleName: "arena", BundleURL: "@/arena.v2", ContentBundlesNames: ["cages"]},
                {BundleName: "pit", BundleURL: "@/pit", ContentBundlesNames: ["cages"]},
            ],
            ContentBundles: [{BundleName: "cages", BundleURL: "@/cages"}],
            deleteUnusedBundles: true,
        })";
        // The server's address is put in only now, and "@" holds its place: "@/pit" becomes that
        // address and "/pit". The search starts anew each time, so an address with "@" in it would
        // never let the loop end.
        for (size_t at; (at = settings.find('@')) != std::string::npos;) settings.replace(at, 1, server.Address(""));
        network = &test.Start<INetworkResourcesManager>(settings.c_str());
    }

    void Download(const char* scene) {
        // Asking for the status with Yes is what starts the download; the half second below is for
        // it to arrive.
        loader->GetSceneDownloadStatus(scene, AutoStartDownload::Yes);
        test.Run(0.5f);
    }
    void Load(const char* scene) {
        // The second request comes before the first has had a frame, and must not lead to a second
        // scene.
        for (int again = 0; again < 2; ++again) loader->LoadScene(scene, LoadMode::Additive);
        test.Run(0.5f);
    }
    void Unload(const char* scene) {
        CHECK(loader->UnloadScene(scene));
        test.Run(0.1f);
    }
    bool Has(const char* scene, const char* object) {
        const Scene* const found = test.world.GetScenes().Find(scene);
        return found && found->Find(object);
    }
};

}  // namespace

TEST_CASE_FIXTURE(Fixture, "scenes come with the program, in packs and from a server") {
    Start();
    CHECK_THROWS_WITH(Load("Arena"), "Try load not downloaded scene");
    CHECK_THROWS_WITH(Load("Moon"), "Not found scene with name: 'Moon' in database!");
    CHECK(loader->GetSceneDownloadStatus("Arena", AutoStartDownload::No).progress == 0);
    Download("Arena");
    CHECK(loader->GetSceneDownloadStatus("Arena", AutoStartDownload::No).progress == 1);

    for (const char* scene : {"Hall", "Cellar", "Arena"}) Load(scene);
    CHECK(Has("Hall", "Door"));
    CHECK(Has("Cellar", "Barrel"));
    CHECK(Has("Arena", "Cage"));
    CHECK(test.world.GetScenes().All().size() == 3);
    for (const char* scene : {"Cellar", "Arena", "Hall"}) Unload(scene);
    // Pack and bundle are no longer mounted once their scene has gone. Hall's file lies in the
    // folder that stays mounted, so it isn't in this list.
    for (const char* file : {"scenes/Cellar.json5", "scenes/Arena.json5"}) CHECK_FALSE(test.files.Has(file));
}

TEST_CASE_FIXTURE(Fixture, "what two scenes share stays until both have gone") {
    Start();
    for (const char* scene : {"Arena", "Pit"}) {
        Download(scene);
        Load(scene);
    }
    // The template is held from here on, to show below that it can be copied after the file of its
    // bundle has gone.
    const Template cage = network->GetObjectFromBundle<Template>("cages", "Cage");
    CHECK(cage.Name() == "Cage");
    Unload("Arena");
    CHECK(test.files.Has("templates/Cage.json5"));
    Unload("Pit");
    CHECK_FALSE(test.files.Has("templates/Cage.json5"));
    CHECK(cage.Copy(test.scene, {}).Name() == "Cage(Clone)");
    CHECK_THROWS_WITH(network->GetObjectFromBundle<Template>("cages", "Lion"),
                      "Bundle with name 'cages' not contains object with name 'Lion' ");
    // The question for Lion, too, must not leave the bundle mounted, now that no scene needs it.
    CHECK_FALSE(test.files.Has("templates/Cage.json5"));
}

TEST_CASE_FIXTURE(Fixture, "what doesn't arrive as it should is no scene, and can be asked for again") {
    Start();
    LogCapture log;
    auto& device = test.world.Get<SimulatedDevice>();
    // The reference dies if the page is erased, which the first subcase does; hence the copy, and
    // the new look into the map when the page is put back.
    std::string& page = pages["/arena.v2"];
    const std::string good = page;
    SUBCASE("not found") { pages.erase("/arena.v2"); }
    SUBCASE("more than fits on the disk") { device.freeSpace = 10; }
    SUBCASE("no bundle at all") { page = "<html>Log in first</html>"; }
    SUBCASE("a bundle without a scene") { page = pages["/cages"]; }
    auto announced = Hear<BeforeLoadSceneEvent>(*loader);

    Download("Arena");
    CHECK_THROWS_WITH(Load("Arena"), "Try load not downloaded scene");
    CHECK(announced.all.empty());
    CHECK_FALSE(std::filesystem::exists(folder / "Bundles/arena.v2"));
    const DownloadStatus status = loader->GetSceneDownloadStatus("Arena", AutoStartDownload::No);
    CHECK(status.isFailed);
    CHECK_FALSE(status.isDownloaded);

    // Undoes whichever subcase ran: room on the disk and the right page. The failed download must
    // not bar a new one.
    device.freeSpace = 1000;
    pages["/arena.v2"] = good;
    Download("Arena");
    Load("Arena");
    CHECK(Has("Arena", "Cage"));
}

TEST_CASE_FIXTURE(Fixture, "at the start, files of bundles that are no longer known are deleted") {
    // Written before Start, because the network manager cleans up as it starts. A file is named
    // like the end of its address: "arena.v2" and "pit" are in the settings, "arena.v1" isn't.
    for (const char* name : {"arena.v1", "arena.v2", "pit"}) folder.Write(std::string("Bundles/") + name, "{}");
    Start();
    CHECK_FALSE(std::filesystem::exists(folder / "Bundles/arena.v1"));
    CHECK(std::filesystem::exists(folder / "Bundles/arena.v2"));
    CHECK(std::filesystem::exists(folder / "Bundles/pit"));
}

TEST_CASE_FIXTURE(Fixture, "a file of one's own can stand in for a download, and is kept even when it is damaged") {
    loader = &test.Start<ILoadSceneManager>("{scenesDatabase: 'Test'}");
    test.Start<IAssetDeliveryManager>();
    const std::string own = folder / "mine";
    const std::string settings = "{SceneBundles: [{BundleName: 'arena', PathToStandaloneBundle: '" + own + "'}]}";
    test.Start<INetworkResourcesManager>(settings.c_str());
    LogCapture log;
    folder.Write("mine", "{'scenes/Arena.json5': ");
    CHECK_THROWS_WITH(Load("Arena"), "Try load not downloaded scene");
    CHECK(std::filesystem::exists(own));
    // No Download is called: the file is read anew at the next Load, so mending it is enough.
    folder.Write("mine", "{'scenes/Arena.json5': {objects: [{name: 'Ring'}]}}");
    Load("Arena");
    CHECK(Has("Arena", "Ring"));
}

TEST_CASE("the address of a bundle has to end in a file name of its own") {
    // The last part of the address has to serve as a file name, so it may not be empty or "..",
    // hold a backslash, or be the same for two bundles, as "c" is in the last entry. Four
    // backslashes here are two in the settings and one in the name.
    const char* const wrong[] = {
        "SceneBundles: [{BundleURL: 'http://a.b/'}]", "SceneBundles: [{BundleURL: 'http://a.b/..'}]",
        "ContentBundles: [{BundleURL: 'http://a.b/c\\\\d'}]",
        "ContentBundles: [{BundleURL: 'http://a.b/c'}], SceneBundles: [{BundleURL: 'http://a.b/d/c'}]"};
    for (const char* settings : wrong) {
        CAPTURE(settings);
        Fixture fixture;
        fixture.test.Start<ILoadSceneManager>("{scenesDatabase: 'Test'}");
        CHECK_THROWS_AS(fixture.test.Start<INetworkResourcesManager>((std::string("{") + settings + "}").c_str()),
                        std::runtime_error);
    }
}

TEST_CASE_FIXTURE(Fixture, "a scene waits for its pack") {
    std::filesystem::rename(folder / "packs/cellar", folder / "cellar");
    Start();
    LogCapture log;
    // Load asks for the scene while its pack is away; its two requests may leave only one message.
    // Once the pack is back, the scene comes by itself, with no new request.
    Load("Cellar");
    test.Run(1);
    CHECK_FALSE(Has("Cellar", "Barrel"));
    CHECK(log.Take().size() == 1);
    std::filesystem::rename(folder / "cellar", folder / "packs/cellar");
    test.Run(1);
    CHECK(Has("Cellar", "Barrel"));
}
