#pragma once

#include "engine/objects/System.h"
#include "engine/platform/http/Http.h"

namespace engine {

/// The real network. Servers have to prove who they are.
class CurlHttp final : public Http, public System {
public:
    CurlHttp();
    ~CurlHttp() override;

    HttpResponse Send(const HttpRequest& request) override;
};

}  // namespace engine
