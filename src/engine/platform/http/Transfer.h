#pragma once

#include "engine/platform/http/Http.h"
#include "engine/platform/threads/Worker.h"

namespace engine {

/// A request under way, to be watched from the main thread. Its end cancels what isn't finished.
class Transfer {
public:
    Transfer(Http& http, HttpRequest request, const Time& time);

    bool IsDone();
    /// 0..1. In simulated time nothing shows before the end.
    float Progress();
    /// Once it is done.
    const HttpResponse& Response() const { return response; }

private:
    const Time& time;
    std::atomic<float> received = 0;
    bool done = false;
    HttpResponse response;
    Worker worker;
};

}  // namespace engine
