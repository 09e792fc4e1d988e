#pragma once

#include <atomic>

#include "engine/objects/System.h"
#include "engine/platform/http/Http.h"

namespace engine {

/// The real network. Servers have to prove who they are.
class CurlHttp final : public Http, public System {
public:
    CurlHttp();
    ~CurlHttp() override;

    HttpResponse Send(const HttpRequest& request) override;

    std::atomic<bool> isConnected = true;  ///< off: as if the cable were pulled out
};

}  // namespace engine
