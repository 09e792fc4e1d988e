#include <cstdlib>
#include <memory>

#include "core/Manager.h"
#include "engine/data/Value.h"
#include "engine/objects/World.h"
#include "engine/platform/device/SystemClock.h"
#include "engine/platform/http/Http.h"
#include "services/externalthreadexecuter/IExternalThreadExecuter.h"
#include "services/remoteconfig/IRemoteConfigManager.h"
#include "services/requestmanager/IRequestManager.h"
#include "services/requestmanager/RequestSpamChecker.h"
#include "services/secrets/Secrets.h"

namespace Vontra::Zan::Global::RequestManager {

namespace {

GetTimeResponse ReadResponse(const HttpResponse& answer) {
    GetTimeResponse response;
    if (answer.error != HttpResponse::Error::None) return response;
    response.HttpCode = answer.status;
    try {
        const Value body = Value::Parse(answer.body, "the server's answer");
        const Value* const message = body.Find("message");
        if (message && message->AsInt()) response.message = *message->AsInt();
    } catch (const DataError&) {  // it stays at 0, which is no time
    }
    return response;
}

}  // namespace

class RequestManager final : public Component, public virtual IRequestManager, public virtual IPostResolved {
    COMPONENT()

    static constexpr const char* AuthTokenName = "Auth-Token";

    Inject<IExternalThreadExecuter> externalThreadExecuter;
    Inject<IRemoteConfigManager> remoteConfigManager;
    Inject<Http> http;
    Inject<SystemClock> clock;

    std::vector<int> FIELD(retryTimeouts, {}, "ms", {1, 600'000});  // one for each attempt

    std::string backend, firebaseAccessToken;
    RequestSpamChecker spamChecker;
    /// Ends the attempt that is under way when the game ends. Shared, since the other thread ends later.
    const std::shared_ptr<std::atomic<bool>> isOver = std::make_shared<std::atomic<bool>>(false);

    using Callback = Action<void(const GetTimeResponse&)>;

    void PostResolved() override {
        backend = Secrets::Secrets::Read(GetWorld().GetFiles()).backend;
        const char* const ownServer = std::getenv("ZAN_BACKEND");
        if (backend.empty() && ownServer) backend = ownServer;
        UpdateToken();
        remoteConfigManager->AddListener<OnLoadRemoteConfigEvent>(On<&RequestManager::UpdateToken>(this));
    }
    void OnDestroyed() override { *isOver = true; }

    void UpdateToken() {
        firebaseAccessToken = remoteConfigManager->GetStringValue(RemoteConfigParameterName::FirebaseAccessToken);
    }

    struct Request {
        Callback callback;
        EventContextType contextType;
        size_t attempt = 0;
    };

    void GetServerTimeRequest(Callback callback, EventContextType contextType) override {
        if (firebaseAccessToken.empty()) return callback({.ErrorMessage = NoAccessTokenError});
        if (retryTimeouts.empty()) return callback({.ErrorMessage = "No attempt is allowed"});
        Perform({std::move(callback), contextType});
    }

    void Perform(Request request) {
        const double now = GetTime().UnscaledNow();
        if (!spamChecker.RequestCountIsOk(now)) {
            return request.callback({.ErrorMessage = "Too many requests. Ignoring GetTimeResponse"});
        }
        spamChecker.RequestSend(now);
        const EventContextType contextType = request.contextType;
        auto job = [this, &http = *http, isOver = isOver, httpRequest = MakeRequest(retryTimeouts[request.attempt]),
                    request = std::move(request)](const ExecuteInfo&) mutable {
            return [this, response = ReadResponse(http.Send(httpRequest)), request = std::move(request)]() mutable {
                Answer(response, std::move(request));
            };
        };
        externalThreadExecuter->Run(std::move(job), contextType);
    }

    void Answer(const GetTimeResponse& response, Request request) {
        const bool isLast = ++request.attempt == retryTimeouts.size();
        if (isLast || response.HttpCode == 200) return request.callback(response);
        Perform(std::move(request));
    }

    HttpRequest MakeRequest(int timeout) {
        HttpRequest request;
        request.url = backend + "/getTime_1_0";
        request.headers = {{"Content-Type", "application/json"}, {AuthTokenName, firebaseAccessToken}};
        request.timeout = timeout;
        request.longestAnswer = 64 * 1024;
        request.cancelled = isOver.get();
        if (GetTime().IsSimulated()) {  // the server of ./play goes with that clock then
            request.headers.push_back({"Simulated-Seconds", std::to_string(clock->Uptime())});
        }
        return request;
    }
};

}  // namespace Vontra::Zan::Global::RequestManager
