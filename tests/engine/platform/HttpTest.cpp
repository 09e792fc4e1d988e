/*
 * Sends real requests to servers on this machine and checks what the client makes of good, failed
 * and broken answers. The fixture gives each case its own server, with one path per kind of
 * behaviour, and a client. Single requests block until their response is there, downloads go to a
 * file, and transfers run beside the frames of a world. A failure on the way is told by `error`,
 * one reported by the server by `status`.
 */
#include <doctest/doctest.h>
#include <openssl/evp.h>
#include <openssl/x509.h>

#include <chrono>

#include "engine/data/Files.h"
#include "engine/objects/World.h"
#include "engine/platform/http/CurlHttp.h"
#include "engine/platform/http/Transfer.h"
#include "tests/engine/platform/TestFolder.h"
#include "tests/engine/platform/TestServer.h"

using namespace engine;
using Error = HttpResponse::Error;

namespace {

// The client is declared after the server and so is destroyed before it.
struct Network {
    TestServer server;
    CurlHttp http;

    Network() {
        // Sends back the method, a space and the body, hence "GET " with its trailing space, and
        // the token under another header, which lets a test see what arrived.
        const auto answer = [](const httplib::Request& request, httplib::Response& response) {
            response.set_header("Seen", request.get_header_value("Auth-Token"));
            response.set_content(request.method + " " + request.body, "text/plain");
        };
        server.server.Get("/echo", answer).Post("/echo", answer);
        server.server.Get("/broken", [](const httplib::Request&, httplib::Response& response) {
            response.status = 500;
            response.set_content("out of order", "text/plain");
        });
        server.server.Get("/moved",
                          [](const httplib::Request&, httplib::Response& response) { response.set_redirect("/echo"); });
        server.server.Get("/slow", [](const httplib::Request&, httplib::Response& response) {
            // Far longer than the timeout of 50 that one case sets, and long enough to last past
            // several quick frames.
            std::this_thread::sleep_for(std::chrono::milliseconds(400));
            response.set_content("at last", "text/plain");
        });
        server.server.Get("/torn", [](const httplib::Request&, httplib::Response& response) {
            // Promises 1000 bytes but writes 4. The next call comes with `from` at 4 and returns
            // false, which breaks off the connection in the middle of the body.
            response.set_content_provider(1000, "text/plain", [](size_t from, size_t, httplib::DataSink& sink) {
                if (from == 0) sink.write("half", 4);
                return from == 0;
            });
        });
    }

    HttpRequest Request(const std::string& path) const { return {.url = server.Address(path)}; }
};

/// A server that nobody vouches for.
struct Impostor {
    EVP_PKEY* const key = EVP_EC_gen("P-256");
    X509* const certificate = X509_new();

    Impostor() {
        // Valid from now for an hour, so the dates are no reason to refuse it. It is signed with
        // its own key, so no authority stands behind it.
        X509_gmtime_adj(X509_getm_notBefore(certificate), 0);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_set_pubkey(certificate, key);
        X509_sign(certificate, key, EVP_sha256());
    }
    ~Impostor() {
        // The certificate holds a reference of its own to the key, so both are freed here.
        X509_free(certificate);
        EVP_PKEY_free(key);
    }
};

}  // namespace

TEST_CASE_FIXTURE(Network, "requests carry headers and bodies, answers a status") {
    HttpRequest request = Request("/echo");
    request.headers = {{"Auth-Token", "secret"}};
    HttpResponse response = http.Send(request);
    CHECK(response.IsOk());
    CHECK(response.body == "GET ");
    // Header names ignore case: the server wrote "Seen". The check must end the test on failure,
    // as the next line dereferences the result.
    REQUIRE(response.Header("seen"));
    CHECK(*response.Header("seen") == "secret");
    CHECK(!response.Header("unseen"));

    request.method = HttpRequest::Method::Post;
    request.body = "{\"a\": 1}";
    CHECK(http.Send(request).body == "POST {\"a\": 1}");

    response = http.Send(Request("/broken"));
    CHECK(!response.IsOk());
    // The answer arrived whole, so there is no error, and the body can be read; only the status
    // makes it not OK.
    CHECK(response.error == Error::None);
    CHECK(response.status == 500);
    CHECK(response.body == "out of order");
}

TEST_CASE_FIXTURE(Network, "a redirection is followed, but never with headers that may be secret") {
    HttpRequest request = Request("/moved");
    // The answer of "/echo" shows that the redirection was followed.
    CHECK(http.Send(request).body == "GET ");
    request.headers = {{"Auth-Token", "secret"}};
    // With headers of its own the request stops at the redirection, and the caller gets that
    // answer itself.
    CHECK(http.Send(request).status == 302);
}

TEST_CASE_FIXTURE(Network, "failures have a kind") {
    // Declared before the server that uses its key and certificate, so that it outlives it.
    Impostor impostor;
    TestServerOf<httplib::SSLServer> untrusted(impostor.certificate, impostor.key);
    HttpRequest impatient = Request("/slow");
    impatient.timeout = 50;
    HttpRequest brief = Request("/echo");
    // The answer "GET " has four bytes, one too many.
    brief.longestAnswer = 3;
    HttpRequest injected = Request("/echo");
    // The line break would end this header and begin another, so the request must be refused
    // before it is sent.
    injected.headers = {{"Auth-Token", "a\r\nHost: b"}};
    const struct {
        HttpRequest request;
        Error error;
    } cases[] = {{{.url = "http://127.0.0.1:1/"}, Error::NoConnection},
                 {{.url = "https://127.0.0.1:" + std::to_string(untrusted.port)}, Error::NotTrusted},
                 {{.url = "file:///etc/hostname"}, Error::BadRequest},
                 {{.url = ""}, Error::BadRequest},
                 {injected, Error::BadRequest},
                 {impatient, Error::TimedOut},
                 {brief, Error::TooLong},
                 {Request("/torn"), Error::Incomplete}};
    for (const auto& each : cases) {
        const HttpResponse response = http.Send(each.request);
        // The response's own message is printed when the kind is wrong.
        CHECK_MESSAGE(response.error == each.error, response.message);
        CHECK(!response.IsOk());
    }
}

TEST_CASE_FIXTURE(Network, "a download becomes a file only when it is whole") {
    const TestFolder folder;
    HttpRequest request = Request("/echo");
    request.saveTo = folder / "pack";
    CHECK(http.Send(request).IsOk());
    CHECK(folder.Read("pack") == "GET ");

    // The file from the good download must survive each failure: a body cut short, status 500, and
    // a path that the server doesn't know. The count of one shows that no partial file stays
    // beside it.
    for (const char* path : {"/torn", "/broken", "/nowhere"}) {
        request.url = server.Address(path);
        CHECK(!http.Send(request).IsOk());
        CHECK(folder.Read("pack") == "GET ");
        CHECK(folder.CountFiles() == 1);
    }
    // The folder "missing" doesn't exist, so the answer arrives but has nowhere to go.
    request.saveTo = folder / "missing/pack";
    CHECK(http.Send(request).error == Error::NotSaved);
}

TEST_CASE_FIXTURE(Network, "a transfer ends in a frame that doesn't depend on the server, or at once when forgotten") {
    const Files files(TEST_DATA);
    World world(files);
    for (const char* path : {"/echo", "/slow"}) {
        Transfer transfer(http, Request(path), world.GetTime());
        int frames = 0;
        for (; !transfer.IsDone(); ++frames) {
            CHECK(transfer.Progress() == 0);
            world.RunFrame(0.02f);
        }
        // The same number for both paths, although "/slow" answers 400 ms later: game logic sees
        // the end in a fixed frame, whatever the server's speed.
        CHECK(frames == Worker::AnswerFrames);
        CHECK(transfer.Response().IsOk());
    }

    httplib::Server silent;
    // The port is bound, but the server is never run, so a request to it gets no answer.
    const int port = silent.bind_to_any_port("127.0.0.1");
    world.GetTime().SetSimulated(false);
    const auto start = std::chrono::steady_clock::now();
    {
        Transfer transfer(http, {.url = "http://127.0.0.1:" + std::to_string(port)}, world.GetTime());
        // Gives the request time to get under way, so that the end of the scope has to break off
        // one that is waiting.
        std::this_thread::sleep_for(std::chrono::milliseconds(100));
        CHECK(!transfer.IsDone());
    }
    // Destroying the transfer must not wait for an answer that never comes.
    CHECK(std::chrono::steady_clock::now() - start < std::chrono::seconds(5));
}
