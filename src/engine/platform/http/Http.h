#pragma once

#include <atomic>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

struct HttpHeader {
    std::string name, value;
};

struct HttpRequest {
    enum class Method { Get, Post };

    std::string url;  ///< http or https
    Method method = Method::Get;
    std::vector<HttpHeader> headers;
    std::string body;                              ///< of a Post
    int timeout = 10'000;                          ///< ms; 0: until nothing comes for half a minute
    int64_t longestAnswer = 16 * 1024 * 1024;      ///< bytes
    std::string saveTo;                            ///< the answer's body becomes this file, as a whole or not at all
    const std::atomic<bool>* cancelled = nullptr;  ///< ends the exchange when it becomes true
    std::atomic<float>* progress = nullptr;        ///< 0..1, while the answer arrives
};

struct HttpResponse {
    enum class Error {
        None,
        BadRequest,  ///< the address or a header can't be sent
        NoConnection,
        NotTrusted,  ///< the server's certificate
        TimedOut,
        TooLong,
        Incomplete,  ///< less than was announced
        NotSaved,    ///< the disk refused the file
        Cancelled,
    };

    Error error = Error::None;
    std::string message;  ///< of the error, for the log
    int status = 0;       ///< 200, 404 ...; 0: no answer
    std::vector<HttpHeader> headers;
    std::string body;

    /// An answer came, whole and with a status of success.
    bool IsOk() const { return error == Error::None && status >= 200 && status < 300; }
    /// The last one of that name, in any case, or null.
    const std::string* Header(std::string_view name) const;
};

/// Asks other machines.
class Http {
public:
    virtual ~Http() = default;
    /// Waits for the answer: for workers, from any thread. Never throws for what the network does.
    virtual HttpResponse Send(const HttpRequest& request) = 0;
};

}  // namespace engine
