// The game's server, as small as it can be: it tells the time. tools/with_backend runs it beside the game.
#include <httplib.h>
#include <sys/prctl.h>

#include <chrono>
#include <csignal>
#include <cstdio>

/// ms since the beginning of 1970. A scripted run has a time of its own, the same in each run.
static long long TimeFor(const httplib::Request& request) {
    constexpr long long NoonOfMay2030 = 1'903'867'200'000;
    const std::string simulated = request.get_header_value("Simulated-Seconds");
    if (!simulated.empty()) return NoonOfMay2030 + std::llround(std::atof(simulated.c_str()) * 1000);
    const auto now = std::chrono::system_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
}

int main() {
    prctl(PR_SET_PDEATHSIG, SIGTERM);  // it ends with the game
    httplib::Server server;
    server.set_tcp_nodelay(true);
    server.Get("/getTime_1_0", [](const httplib::Request& request, httplib::Response& response) {
        if (request.get_header_value("Auth-Token").empty()) {
            response.status = 401;
        } else {
            response.set_content("{\"message\": " + std::to_string(TimeFor(request)) + "}", "application/json");
        }
    });
    const int port = server.bind_to_any_port("127.0.0.1");
    std::printf("http://127.0.0.1:%d\n", port);
    std::fflush(stdout);
    return server.listen_after_bind() ? 0 : 1;
}
