/*
 * Sends one request through a Worker; both IsDone and Progress poll it, so either can bring in the
 * answer.
 */
#include "engine/platform/http/Transfer.h"

#include "engine/objects/Time.h"

namespace engine {

Transfer::Transfer(Http& http, HttpRequest request, const Time& time) : time(time), worker(&time) {
    // The request points into this object, at `received` and the worker's stop flag. `worker` is
    // declared last and so destroyed first, while the other members still exist.
    request.progress = &received;
    request.cancelled = &worker.IsStopping();
    const auto answer = [this](HttpResponse& answered) {
        response = std::move(answered);
        done = true;
    };
    worker.Run([&http, request = std::move(request)] { return http.Send(request); }, answer);
}

bool Transfer::IsDone() {
    worker.Poll();
    return done;
}

float Transfer::Progress() {
    if (IsDone()) return 1;
    return time.IsSimulated() ? 0.0f : received.load();
}

}  // namespace engine
