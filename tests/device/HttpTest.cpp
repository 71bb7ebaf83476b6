#include <dlfcn.h>
#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <netdb.h>

#include <set>

#include "core/Gzip.h"
#include "device/CurlHttp.h"
#include "device/Fixture.h"
#include "device/Server.h"

// The name server of "silent.example" gives no answer.
static std::atomic<bool> isNameAsked = false;
int getaddrinfo(const char* name, const char* service, const addrinfo* hints, addrinfo** found) {
    if (name && std::string_view(name) == "silent.example") {
        isNameAsked = true;
        std::this_thread::sleep_for(std::chrono::seconds(2));
        return EAI_AGAIN;
    }
    static const auto find = reinterpret_cast<decltype(&getaddrinfo)>(dlsym(RTLD_NEXT, "getaddrinfo"));
    return find(name, service, hints, found);
}

namespace korvadia {

using httplib::Request;
using httplib::Response;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

struct Answers : Listener {
    std::vector<HttpResponse> all;
    void take(const HttpResponse& response) { all.push_back(response); }
    Callable<HttpResponse&> callable() { return {this, &Answers::take}; }
};

struct HttpTest : testing::Test {
    ~HttpTest() override {
        isLineBack = true;
        isLineBack.notify_all();
    }
    std::atomic<bool> isLineBack = false;  // the server's threads may wait for this until they end
    test::Machine machine;
    test::Server server;
    Sleeper sleeper{machine.loop};
    CurlHttp http{machine.loop, sleeper};
    Answers answers;

    HttpResponse ask(const HttpRequest& request) { return ask(http, request); }
    HttpResponse ask(Http& by, const HttpRequest& request) {
        answers.all.clear();
        const auto exchange = by.send(request, answers.callable());
        EXPECT_TRUE(answers.all.empty());
        machine.loop.settle();
        EXPECT_FALSE(exchange->isRunning());
        EXPECT_EQ(answers.all.size(), 1);
        return answers.all.empty() ? HttpResponse() : answers.all[0];
    }
};

}  // namespace

TEST_F(HttpTest, SendsARequestAsItWasBuilt) {
    Request seen;
    server->Post("/api", [&](const Request& request, Response& response) {
        seen = request;
        response.set_content("{}", "application/json");
    });
    const std::string query = "?gsid=a+b%2Fc&town_id=0&name=\xCE\xA3|{}";
    const auto answer = ask({server.url("/api" + query),
                             "POST",
                             {{"X-API-VERSION", "1"}, {"User-Agent", "Korvadia\r\nX-Sneaked: in"}},
                             formEncoded({{"json", "{\"a\":\"b & c+d\"}"}})});
    EXPECT_EQ(answer.status, 200);
    EXPECT_EQ(answer.body, "{}");
    EXPECT_TRUE(answer.isWhole());
    EXPECT_EQ(seen.target, "/api" + query);
    EXPECT_EQ(seen.get_param_value("json"), "{\"a\":\"b & c+d\"}");
    EXPECT_EQ(seen.get_header_value("X-API-VERSION"), "1");
    EXPECT_EQ(seen.get_header_value("Content-Type"), "application/x-www-form-urlencoded");
    EXPECT_FALSE(seen.has_header("X-Sneaked"));
}

TEST_F(HttpTest, FollowsThreeRedirectsToAFileButNoneToPlainHttp) {
    const practice::Certificate identity("practice.localhost");
    test::Server secure(&identity);
    CurlHttp trusting(machine.loop, sleeper, {identity.pem()});
    std::string last;
    // "/302/2" redirects twice with this status, each time to another host.
    secure->Get(R"(/(\d+)/(\d))", [&](const Request& request, Response& response) {
        const int left = std::stoi(request.matches[2]);
        last = request.get_header_value("Host");
        response.set_content("file", "text/plain");
        if (left == 0) return;
        response.status = std::stoi(request.matches[1]);
        response.set_header("Location", secure.url("/" + request.matches[1].str() + "/" + std::to_string(left - 1),
                                                   "files" + std::to_string(left) + ".practice.localhost"));
    });
    secure->Get("/plain", [&](const Request&, Response& response) { response.set_redirect(server.url("/file")); });
    server->Get("/file", [](const Request&, Response& response) { response.set_content("changed", "text/plain"); });

    for (const char* path : {"/301/1", "/302/2", "/307/3", "/308/1"}) {
        const auto answer = ask(trusting, {.url = secure.url(path), .isForFile = true});
        EXPECT_EQ(answer.status, 200) << path;
        EXPECT_EQ(answer.body, "file") << path;
        EXPECT_THAT(last, HasSubstr("files1.")) << path;
    }
    for (const char* path : {"/302/4", "/plain"}) {
        const auto answer = ask(trusting, {.url = secure.url(path), .isForFile = true});
        EXPECT_EQ(answer.status, 302) << path;
        EXPECT_FALSE(answer.isWhole()) << path;
    }
}

TEST_F(HttpTest, LeavesAPackedFileAsItLiesOnItsServer) {
    const std::string file = pack("the sea");
    server->Get(R"(/(labelled|unpacking)\.(gz|txt))", [&](const Request& request, Response& response) {
        const bool isLabelled = request.matches[1] == "labelled";
        const bool isPacked = isLabelled || request.get_header_value("Accept-Encoding") == "gzip";
        response.set_content(isPacked ? file : "the sea", "application/octet-stream");
        if (isLabelled) response.set_header("Content-Encoding", "gzip");
    });
    EXPECT_EQ(ask({server.url("/labelled.gz")}).body, file);
    EXPECT_EQ(ask({server.url("/unpacking.gz")}).body, file);
    EXPECT_EQ(ask({server.url("/labelled.txt")}).body, "the sea");
}

TEST_F(HttpTest, DeliversRefusalsAndDoesNotFollowRedirects) {
    server->Get(R"(/(\d+))", [&](const Request& request, Response& response) {
        response.status = std::stoi(request.matches[1]);
        response.set_header("Location", "/200");
        response.set_content("updating", "text/plain");
    });
    for (const int status : {307, 400, 503}) {
        const auto answer = ask({server.url("/" + std::to_string(status))});
        EXPECT_EQ(answer.status, status);
        EXPECT_EQ(answer.body, "updating");
        EXPECT_TRUE(answer.isWhole());
    }
}

TEST_F(HttpTest, ABrokenConnectionIsAFailureThatKeepsTheSessionSecret) {
    server->Get("/cut", [](const Request&, Response& response) {
        response.set_content_provider(100, "text/plain", [](std::size_t, std::size_t, httplib::DataSink& sink) {
            sink.write("half", 4);
            return false;
        });
    });
    const auto cut = ask({server.url("/cut?gsid=secret")});
    EXPECT_EQ(cut.status, 200);
    EXPECT_EQ(cut.body, "half");
    EXPECT_FALSE(cut.isWhole());
    EXPECT_TRUE(cut.mayHaveArrived);

    for (const char* url : {"http://localhost:1/api?gsid=secret", "http://nowhere.invalid/?gsid=secret",
                            "file:///etc/passwd?gsid=secret", "http://local\nhost/?gsid=secret", ""}) {
        const auto answer = ask({url});
        EXPECT_EQ(answer.status, 0) << url;
        EXPECT_EQ(answer.body, "") << url;
        EXPECT_FALSE(answer.isWhole()) << url;
        EXPECT_FALSE(answer.mayHaveArrived) << url;
        EXPECT_THAT(answer.error, Not(HasSubstr("secret"))) << url;
    }
}

TEST_F(HttpTest, ATooLargeAnswerIsAFailureAlsoWhenItCameCompressed) {
    server->Get(R"(/(\d+))", [&](const Request& request, Response& response) {
        response.set_header("Content-Encoding", "gzip");
        response.set_content(pack(std::string(std::stoi(request.matches[1]), ' ')), "application/octet-stream");
    });
    EXPECT_TRUE(ask({server.url("/" + std::to_string(LARGEST_ANSWER))}).isWhole());
    EXPECT_FALSE(ask({server.url("/" + std::to_string(LARGEST_ANSWER + 1))}).isWhole());
}

TEST_F(HttpTest, TrustsTheGivenCertificateAlone) {
    const practice::Certificate identity("practice.localhost"), other("practice.localhost");
    test::Server secure(&identity);
    secure->Get("/", [](const Request&, Response& response) { response.set_content("hello", "text/plain"); });
    const HttpRequest request{secure.url("/", "de.practice.localhost")};

    const auto refused = ask(request);
    EXPECT_EQ(refused.status, 0);
    EXPECT_FALSE(refused.mayHaveArrived);
    CurlHttp deceived(machine.loop, sleeper, {other.pem()});
    EXPECT_EQ(ask(deceived, request).status, 0);
    CurlHttp trusting(machine.loop, sleeper, {identity.pem()});
    EXPECT_EQ(ask(trusting, request).body, "hello");
    EXPECT_EQ(ask(trusting, {secure.url("/", "elsewhere.localhost")}).status, 0);
}

TEST_F(HttpTest, WhoLetsGoOfAnExchangeHearsNothing) {
    std::atomic<int> asked = 0;
    std::atomic<bool> isOver = false;
    server->Get("/", [&](const Request&, Response&) {
        ++asked;
        isOver.wait(false);
        --asked;
    });
    auto dropped = http.send({server.url("/")}, answers.callable());
    const auto cancelled = http.send({server.url("/")}, answers.callable());
    http.post({server.url("/")});
    while (asked < 3) machine.loop.turn(1);
    dropped = nullptr;
    cancelled->cancel();
    isOver = true;
    isOver.notify_all();
    machine.loop.settle();
    while (asked > 0) std::this_thread::yield();  // these threads still use local variables of this test
    EXPECT_TRUE(answers.all.empty());
}

TEST_F(HttpTest, ASilentNameServerHoldsNobodyUp) {
    auto dropped = http.send({"http://silent.example/"}, answers.callable());
    while (!isNameAsked) machine.loop.turn(1);
    const double before = machine.loop.processTime();
    dropped = nullptr;
    EXPECT_LT(machine.loop.processTime() - before, 1000);
    EXPECT_EQ(ask({.url = "http://silent.example/", .timeout = 100}).status, 0);
    EXPECT_LT(machine.loop.processTime() - before, 1000);
}

namespace {

// Passes a connection on to the server. While the line is dead, sent data stay in the sender's buffer.
class Line {
public:
    explicit Line(int serverPort) : _serverPort(serverPort) {
        const int least = 1;
        setsockopt(_listener, SOL_SOCKET, SO_RCVBUF, &least, sizeof least);
        sockaddr_in address = at(0);
        socklen_t size = sizeof address;
        bind(_listener, reinterpret_cast<sockaddr*>(&address), size);
        listen(_listener, 1);
        getsockname(_listener, reinterpret_cast<sockaddr*>(&address), &size);
        port = ntohs(address.sin_port);
        _thread = std::thread([this] { carry(); });
    }
    ~Line() {
        end();
        close(_listener);
    }
    // Waits until both sides have closed the connection.
    void end() {
        if (_thread.joinable()) _thread.join();
    }

    int port = 0;
    std::atomic<bool> isDead = false, isHoldingUp = false, hasEnded = false;

private:
    static sockaddr_in at(int port) {
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(port);
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        return address;
    }
    void carry() {
        const int client = accept(_listener, nullptr, nullptr), server = socket(AF_INET, SOCK_STREAM, 0);
        const sockaddr_in address = at(_serverPort);
        connect(server, reinterpret_cast<const sockaddr*>(&address), sizeof address);
        std::thread back([&] { pass(server, client); });
        pass(client, server);
        back.join();
        close(client);
        close(server);
        hasEnded = true;
    }
    void pass(int from, int to) {
        char data[4096];
        for (;;) {
            recv(from, data, 1, MSG_PEEK);
            while (isDead) isHoldingUp = true;
            const auto size = recv(from, data, sizeof data, 0);
            if (size <= 0) break;
            send(to, data, size, MSG_NOSIGNAL);
        }
        shutdown(to, SHUT_WR);
    }

    const int _serverPort;
    const int _listener = socket(AF_INET, SOCK_STREAM, 0);
    std::thread _thread;
};

}  // namespace

TEST_F(HttpTest, WhatWasGivenUpOnADeadLineDoesNotArriveWhenItIsBack) {
    std::atomic<int> orders = 0;
    server->set_keep_alive_max_count(2);
    server->Post("/order", [&](const Request&, Response&) { ++orders; });
    Line line(server.port());
    const std::string url = "http://localhost:" + std::to_string(line.port);
    EXPECT_EQ(ask({url + "/"}).status, 404);
    line.isDead = true;
    auto order = http.send({url + "/order", "POST", {}, std::string(8000, 'x')}, answers.callable());
    while (!line.isHoldingUp) machine.loop.turn(1);
    const auto program = popen("cat", "w");  // a program such as a browser, which runs until its input ends
    order = nullptr;
    line.isDead = false;
    while (!line.hasEnded && orders == 0) std::this_thread::yield();
    EXPECT_EQ(orders, 0);
    pclose(program);
}

TEST_F(HttpTest, AnUrgentRequestLeavesAtOnceWhileReadsHangAndKeptConnectionsAreDead) {
    std::set<int> known;  // ports of connections that have carried a request, and are dead since then
    server->set_keep_alive_max_count(10);
    server->Get("/read", [&](const Request&, Response&) { isLineBack.wait(false); });
    server->set_pre_routing_handler([this, known](const Request& request, Response&) mutable {
        if (request.path != "/read" && !known.insert(request.remote_port).second) isLineBack.wait(false);
        return httplib::Server::HandlerResponse::Unhandled;
    });
    server->Post("/order", [](const Request&, Response& response) { response.set_content("done", "text/plain"); });
    ask({server.url("/")});
    const HttpRequest order{.url = server.url("/order"), .method = "POST", .isUrgent = true};
    std::vector<Ref<HttpExchange>> hanging;
    for (const int reads : {0, 12, 12}) {
        while (static_cast<int>(hanging.size()) < reads)
            hanging.push_back(http.send({server.url("/read")}, answers.callable()));
        answers.all.clear();
        const auto exchange = http.send(order, answers.callable());
        for (const double end = machine.loop.processTime() + 5000; exchange->isRunning();) {
            if (machine.loop.processTime() > end) break;
            machine.loop.turn(100);
        }
        EXPECT_THAT(answers.all, ElementsAre(testing::Field(&HttpResponse::body, "done"))) << reads << " reads hang";
    }
}

TEST_F(HttpTest, AnotherNetworkGetsNewConnections) {
    std::vector<int> ports;
    server->set_keep_alive_max_count(10);
    server->Get("/", [&](const Request& request, Response&) { ports.push_back(request.remote_port); });
    ask({server.url("/")});
    ask({server.url("/")});
    EXPECT_EQ(ports[0], ports[1]);
    http.networkChanged.dispatch();
    ask({server.url("/")});
    EXPECT_NE(ports[1], ports[2]);
    ask({server.url("/")});
    EXPECT_EQ(ports[2], ports[3]);
}

TEST_F(HttpTest, AnOrderUnderWayOutlivesAChangeOfNetwork) {
    std::atomic<int> orders = 0;
    server->Post("/order", [&](const Request&, Response& response) {
        ++orders;
        isLineBack.wait(false);
        response.set_content("done", "text/plain");
    });
    const auto order = http.send({.url = server.url("/order"), .method = "POST"}, answers.callable());
    while (orders == 0) machine.loop.turn(1);
    http.networkChanged.dispatch();
    machine.loop.turn(100);
    isLineBack = true;
    isLineBack.notify_all();
    machine.loop.settle();
    EXPECT_THAT(answers.all, ElementsAre(testing::Field(&HttpResponse::body, "done")));
    EXPECT_EQ(orders, 1);
}

TEST_F(HttpTest, ReadsThatHangOnTheNetworkBeforeHoldNoOtherUp) {
    server->Get("/old", [&](const Request&, Response&) { isLineBack.wait(false); });
    server->Get("/new", [](const Request&, Response& response) { response.set_content("read", "text/plain"); });
    std::vector<Ref<HttpExchange>> reads;
    const auto read = [&](const char* path) { reads.push_back(http.send({server.url(path)}, answers.callable())); };
    const auto wait = [&](double ms) {
        for (const double end = machine.loop.processTime() + ms; machine.loop.processTime() < end;) {
            if (answers.all.size() == 2) break;
            machine.loop.turn(end - machine.loop.processTime());
        }
    };
    for (int i = 0; i < 6; ++i) read("/old");
    read("/new");
    wait(200);
    EXPECT_TRUE(answers.all.empty()) << "a host gives six places";
    http.networkChanged.dispatch();
    read("/new");
    wait(5000);
    EXPECT_EQ(answers.all.size(), 2);
}

TEST_F(HttpTest, AnUrgentAnswerThatTricklesInCountsAsSilence) {
    server->Get("/", [&](const Request&, Response& response) {
        response.set_content_provider(30, "text/plain", [](std::size_t, std::size_t, httplib::DataSink& sink) {
            std::this_thread::sleep_for(std::chrono::milliseconds(100));
            return sink.write("x", 1);
        });
    });
    HttpRequest request{.url = server.url("/"), .timeout = 1000};
    EXPECT_TRUE(ask(request).isWhole());
    request.isUrgent = true;
    EXPECT_FALSE(ask(request).isWhole());
}

TEST_F(HttpTest, EndsWithExchangesUnderWay) {
    auto ending = std::make_unique<CurlHttp>(machine.loop, sleeper);
    const auto exchange = ending->send({server.url("/")}, answers.callable());
    const auto download = ending->download(server.url("/"), {File::Storage, "x"}, {}, {});
    ending->post({server.url("/")});
    machine.loop.turn(0);
    ending = nullptr;
    EXPECT_FALSE(exchange->isRunning());
    EXPECT_FALSE(download->isRunning());
    machine.loop.settle();
    EXPECT_TRUE(answers.all.empty());
}

TEST_F(HttpTest, AnswersComeInAnyOrder) {
    std::atomic<bool> isFastHere = false;
    server->Get("/slow", [&](const Request&, Response& response) {
        machine.loop.delay(5000, isFastHere);
        response.set_content("slow", "text/plain");
    });
    server->Get("/fast", [&](const Request&, Response& response) { response.set_content("fast", "text/plain"); });
    const auto slow = http.send({server.url("/slow")}, answers.callable());
    const auto fast = http.send({server.url("/fast")}, answers.callable());
    while (answers.all.empty()) machine.loop.turn();
    isFastHere = true;
    while (answers.all.size() < 2) machine.loop.turn();
    EXPECT_EQ(answers.all[0].body, "fast");
    EXPECT_EQ(answers.all[1].body, "slow");
}

TEST_F(HttpTest, SleepsWhileNothingHappens) {
    const auto used = [] { return double(std::clock()) / CLOCKS_PER_SEC; };
    const double before = used();
    int turns = 0;
    for (const double end = machine.loop.processTime() + 300; machine.loop.processTime() < end; ++turns)
        machine.loop.turn(end - machine.loop.processTime());
    EXPECT_LT(turns, 5);
    EXPECT_LT(used() - before, 0.05);
}

namespace {

struct DownloadTest : HttpTest, Listener {
    const File target{File::Storage, "image/MDPI/town.atf.gz"};
    std::string content = std::string(300'000, 'x') + "end";
    std::uint64_t written = 0;
    std::vector<HttpDownload::Failure> ends;
    std::string error;

    void onWritten(std::uint64_t bytes) { written += bytes; }
    void onEnded(const HttpDownload& download) {
        EXPECT_FALSE(download.isRunning());
        EXPECT_EQ(download.bytesReceived(), written);
        ends.push_back(download.failure());
        error = download.error();
    }
    void load(const std::string& url) {
        written = 0;
        ends.clear();
        const auto download =
            http.download(url, target, {this, &DownloadTest::onWritten}, {this, &DownloadTest::onEnded});
        machine.loop.settle();
    }
};

}  // namespace

TEST_F(DownloadTest, WritesTheFileAndReportsItsBlocks) {
    server->Get("/file", [&](const Request&, Response& response) { response.set_content(content, "text/plain"); });
    server->Get("/empty", [&](const Request&, Response&) {});
    load(server.url("/file"));
    EXPECT_THAT(ends, ElementsAre(HttpDownload::Failure::None));
    EXPECT_EQ(written, content.size());
    EXPECT_EQ(machine.files.read(target), content);

    load(server.url("/empty"));
    EXPECT_THAT(ends, ElementsAre(HttpDownload::Failure::None));
    EXPECT_EQ(machine.files.read(target), "");
}

TEST_F(DownloadTest, TellsFailuresApartAndKeepsTheOldFile) {
    using Failure = HttpDownload::Failure;
    server->Get("/cut", [&](const Request&, Response& response) {
        response.set_content_provider(content.size(), "text/plain",
                                      [&](std::size_t, std::size_t, httplib::DataSink& sink) {
                                          sink.write(content.data(), 100'000);
                                          return false;
                                      });
    });
    server->Get("/file", [&](const Request&, Response& response) { response.set_content(content, "text/plain"); });
    const practice::Certificate identity("practice.localhost");
    const test::Server secure(&identity);

    machine.files.write(target, "old");
    load(server.url("/cut"));
    EXPECT_THAT(ends, ElementsAre(Failure::Transfer));
    EXPECT_GT(written, 0);
    load(server.url("/missing"));
    EXPECT_THAT(ends, ElementsAre(Failure::Transfer));
    EXPECT_THAT(error, HasSubstr("404"));
    EXPECT_EQ(written, 0);
    load(secure.url("/"));
    EXPECT_THAT(ends, ElementsAre(Failure::Security));
    EXPECT_EQ(machine.files.read(target), "old");

    machine.files.remove(target);
    machine.files.write(target.resolve("in the way"), "");
    load(server.url("/file"));
    EXPECT_THAT(ends, ElementsAre(Failure::File));
}

}  // namespace korvadia
