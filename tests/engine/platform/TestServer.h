#pragma once

#include <httplib.h>

#include <memory>
#include <string>
#include <thread>

/// A web server on this machine alone.
template <class Server = httplib::Server>
class TestServerOf {
public:
    template <class... Args>
    explicit TestServerOf(Args... args) : server(args...) {
        server.set_tcp_nodelay(true);
        port = server.bind_to_any_port("127.0.0.1");
        thread = std::thread([this] { server.listen_after_bind(); });
        while (!server.is_running()) std::this_thread::yield();
    }
    ~TestServerOf() {
        server.stop();
        thread.join();
    }

    std::string Address(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(port) + path; }

    Server server;
    int port = 0;

private:
    std::thread thread;
};
using TestServer = TestServerOf<>;
