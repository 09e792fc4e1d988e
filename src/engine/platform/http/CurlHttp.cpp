/*
 * Sends HTTP requests with libcurl and gathers each answer in an HttpResponse. Send makes one
 * Exchange per request: Prepare sets the options, curl_easy_perform blocks and calls OnHeader,
 * OnBody and OnProgress, and Finish turns the outcome into a status and an error. The body goes to
 * memory or, with `saveTo`, into a FileReplacement. Since exceptions must not pass through the C
 * library, the callbacks note failures with Fail and stop the transfer by their return value.
 */
#include "engine/platform/http/CurlHttp.h"

#include <curl/curl.h>

#include <memory>
#include <optional>
#include <system_error>

#include "engine/platform/files/FileReplacement.h"

namespace engine {

namespace {

constexpr long LongestSilence = 30;  // s

/// One request and what has come of it so far. The library calls back into it, so nothing here may throw.
class Exchange {
public:
    explicit Exchange(const HttpRequest& request) : request(request), curl(curl_easy_init(), &curl_easy_cleanup) {}

    HttpResponse Run() {
        // Without a handle, or when Prepare fails, nothing is sent and the status stays 0, so IsOk
        // is false.
        if (curl && Prepare()) Finish(curl_easy_perform(curl.get()));
        return std::move(response);
    }

private:
    using Error = HttpResponse::Error;

    // curl_easy_setopt is variadic and can't convert its argument, so callers must pass exactly
    // the type the option expects, hence 1L and the casts to long and curl_off_t.
    template <class Setting>
    void Set(CURLoption option, Setting setting) {
        curl_easy_setopt(curl.get(), option, setting);
    }
    // When Keep stops a transfer with TooLong, curl ends with a write error, which Finish would
    // report as NoConnection if the first entry could be replaced.
    void Fail(Error error, const std::string& message) {
        if (response.error != Error::None) return;  // the first reason is the real one
        response.error = error;
        response.message = request.url + ": " + message;
    }

    bool Prepare();
    bool AddHeaders();
    bool OpenFile();
    void Finish(CURLcode code);
    static Error ErrorOf(CURLcode code);

    // The unnamed size_t is the size of one item, which libcurl always gives as 1, so `size` is
    // the number of bytes.
    static size_t OnHeader(const char* line, size_t, size_t size, Exchange* self);
    static size_t OnBody(const char* bytes, size_t, size_t size, Exchange* self);
    static int OnProgress(Exchange* self, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t);
    bool Keep(std::string_view bytes);

    // Only a reference: the request has to outlive the exchange.
    const HttpRequest& request;
    const std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl;
    // libcurl doesn't copy the list, so it has to live until the transfer is over.
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers{nullptr, &curl_slist_free_all};
    // Empty when the body goes to memory. Its destructor deletes whatever was not put in place.
    std::optional<FileReplacement> file;
    int64_t length = 0;
    HttpResponse response;
};

bool Exchange::Prepare() {
    const bool secure = request.url.starts_with("https:");
    Set(CURLOPT_URL, request.url.c_str());
    Set(CURLOPT_PROTOCOLS_STR, "http,https");
    // What began encrypted must not be redirected to plain http.
    Set(CURLOPT_REDIR_PROTOCOLS_STR, secure ? "https" : "http,https");
    // Headers of our own may hold a secret, which another server must not see.
    Set(CURLOPT_FOLLOWLOCATION, request.headers.empty() ? 1L : 0L);
    Set(CURLOPT_MAXREDIRS, 5L);
    if (request.url.starts_with("http://127.0.0.1")) Set(CURLOPT_PROXY, "");  // no proxy can reach this machine
    // Requests run on worker threads, where curl must not use signals for its timeouts.
    Set(CURLOPT_NOSIGNAL, 1L);
    // 0 means no limit on the whole time. The two options below still end an exchange that stays
    // under 1 byte per second for 30 s.
    Set(CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeout));
    Set(CURLOPT_LOW_SPEED_LIMIT, 1L);
    Set(CURLOPT_LOW_SPEED_TIME, LongestSilence);
    Set(CURLOPT_MAXFILESIZE_LARGE, static_cast<curl_off_t>(request.longestAnswer));
    if (request.method == HttpRequest::Method::Post) {
        // With the size given, the body may contain zero bytes. It isn't copied, so it stays in
        // the request.
        Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body.size()));
        Set(CURLOPT_POSTFIELDS, request.body.data());
    }
    Set(CURLOPT_HEADERFUNCTION, &OnHeader);
    Set(CURLOPT_HEADERDATA, this);
    Set(CURLOPT_WRITEFUNCTION, &OnBody);
    Set(CURLOPT_WRITEDATA, this);
    // Without this curl never calls OnProgress, and cancelling would have no effect.
    Set(CURLOPT_NOPROGRESS, 0L);
    Set(CURLOPT_XFERINFOFUNCTION, &OnProgress);
    Set(CURLOPT_XFERINFODATA, this);
    return AddHeaders() && OpenFile();
}

bool Exchange::AddHeaders() {
    for (const HttpHeader& header : request.headers) {
        const std::string line = header.name + ": " + header.value;
        // The length 3 takes the zero character into the set. A line break would start another
        // header, and a zero would cut the line short in the C call.
        if (line.find_first_of(std::string_view("\r\n\0", 3)) != std::string::npos) {
            Fail(Error::BadRequest, "a header has more than one line");
            return false;
        }
        // Append returns the head of the same list, so the old pointer is released first;
        // otherwise reset would free the list it is being given.
        headers.reset(curl_slist_append(headers.release(), line.c_str()));
    }
    Set(CURLOPT_HTTPHEADER, headers.get());
    return true;
}

bool Exchange::OpenFile() {
    if (request.saveTo.empty()) return true;
    try {
        // Opened before anything is sent, so a disk that refuses costs no traffic.
        file.emplace(request.saveTo);
        return true;
    } catch (const std::system_error& error) {
        Fail(Error::NotSaved, error.what());
        return false;
    }
}

void Exchange::Finish(CURLcode code) {
    long status = 0;
    curl_easy_getinfo(curl.get(), CURLINFO_RESPONSE_CODE, &status);
    response.status = static_cast<int>(status);
    if (code != CURLE_OK) Fail(ErrorOf(code), curl_easy_strerror(code));
    // The page of a 404 or a transfer cut short is not put in place, and a file already at that
    // path stays as it was.
    if (!file || !response.IsOk()) return;
    try {
        file->PutInPlace();
    } catch (const std::system_error& error) {
        Fail(Error::NotSaved, error.what());
    }
}

HttpResponse::Error Exchange::ErrorOf(CURLcode code) {
    static const std::pair<CURLcode, Error> kinds[] = {
        {CURLE_URL_MALFORMAT, Error::BadRequest},    {CURLE_UNSUPPORTED_PROTOCOL, Error::BadRequest},
        {CURLE_OPERATION_TIMEDOUT, Error::TimedOut}, {CURLE_PEER_FAILED_VERIFICATION, Error::NotTrusted},
        {CURLE_FILESIZE_EXCEEDED, Error::TooLong},   {CURLE_PARTIAL_FILE, Error::Incomplete},
        {CURLE_RECV_ERROR, Error::Incomplete},       {CURLE_ABORTED_BY_CALLBACK, Error::Cancelled}};
    for (const auto& [each, error] : kinds) {
        if (each == code) return error;
    }
    // Codes without an entry, such as a failed name lookup or a refused connection, end here.
    return Error::NoConnection;
}

size_t Exchange::OnHeader(const char* bytes, size_t, size_t size, Exchange* self) {
    std::string_view line(bytes, size);
    while (!line.empty() && (line.back() == '\r' || line.back() == '\n')) line.remove_suffix(1);
    const size_t colon = line.find(':');
    if (line.starts_with("HTTP/")) {
        self->response.headers.clear();  // another answer, after a redirection
    } else if (colon != std::string_view::npos) {
        // For a header without a value the search gives npos; min turns that into the end of the
        // line, so the value is empty and substr doesn't throw.
        const size_t value = std::min(line.find_first_not_of(' ', colon + 1), line.size());
        self->response.headers.push_back({std::string(line.substr(0, colon)), std::string(line.substr(value))});
    }
    return size;
}

size_t Exchange::OnBody(const char* bytes, size_t, size_t size, Exchange* self) {
    // Anything but `size` makes curl stop the transfer.
    return self->Keep({bytes, size}) ? size : CURL_WRITEFUNC_ERROR;
}

bool Exchange::Keep(std::string_view bytes) {
    length += static_cast<int64_t>(bytes.size());
    // A server need not announce a length, so the bytes are counted as they arrive. An answer of
    // exactly the limit still passes.
    if (length > request.longestAnswer) {
        Fail(Error::TooLong, "the answer is longer than " + std::to_string(request.longestAnswer) + " bytes");
        return false;
    }
    if (!file) {
        response.body += bytes;
        return true;
    }
    try {
        file->Write(bytes);
        return true;
    } catch (const std::system_error& error) {
        Fail(Error::NotSaved, error.what());
        return false;
    }
}

int Exchange::OnProgress(Exchange* self, curl_off_t total, curl_off_t received, curl_off_t, curl_off_t) {
    const HttpRequest& request = self->request;
    // The total is 0 as long as the length is unknown.
    if (request.progress && total > 0) *request.progress = static_cast<float>(received) / static_cast<float>(total);
    // True becomes 1, which makes curl abort; ErrorOf turns that code into Cancelled.
    return request.cancelled && *request.cancelled;
}

}  // namespace

// The library's global state goes with this object, so requests have to be over before it ends.
CurlHttp::CurlHttp() { curl_global_init(CURL_GLOBAL_DEFAULT); }
CurlHttp::~CurlHttp() { curl_global_cleanup(); }

HttpResponse CurlHttp::Send(const HttpRequest& request) {
    // Looked at once, before the start: switching it off doesn't end a request under way.
    if (isConnected) return Exchange(request).Run();
    HttpResponse none;
    none.error = HttpResponse::Error::NoConnection;
    none.message = request.url + ": there is no network";
    return none;
}

}  // namespace engine
