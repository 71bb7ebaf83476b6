#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "core/Callable.h"
#include "device/Files.h"
#include "device/Latest.h"

namespace korvadia {

struct HttpRequest {
    std::string url;  // sent as it stands, but with "%20" for blanks
    std::string method = "GET";
    std::vector<std::pair<std::string, std::string>> headers;
    std::string body;
    double timeout = 60'000;  // ms without a byte; if urgent, with fewer than 100 bytes a second
    // A file or a picture, not a call: up to three redirects are followed, by https alone.
    bool isForFile = false;
    bool isUrgent = false;  // leaves at once: on a new connection of its own, however many others are waiting
};

// A form's variables as a body or a query.
std::string formEncoded(const std::vector<std::pair<std::string, std::string>>& variables);

struct HttpResponse {
    int status = 0;              // 0: there was no answer
    std::string body;            // also of a refusal, and what had come before a connection broke
    std::string error;           // why there is no whole answer; never holds the address's query
    bool mayHaveArrived = true;  // false: the request has surely not left the device

    bool isWhole() const { return error.empty(); }
    // Why a file has not come; empty if it has.
    std::string fault() const { return isWhole() && status != 200 ? "HTTP status " + std::to_string(status) : error; }
};

// One exchange with a server. Its end is reported once, in a later turn. Whoever lets go of it before that hears
// nothing more.
class HttpExchange : public Counted {
public:
    virtual bool isRunning() const = 0;
    virtual std::uint64_t bytesReceived() const = 0;
    virtual void cancel() = 0;
};

class HttpDownload : public HttpExchange {
public:
    enum class Failure { None, Transfer, Security, File };
    virtual Failure failure() const = 0;
    virtual const std::string& error() const = 0;
};

// Exchanges with servers. Certificates are always checked, and a redirect of a call is an answer like any other. A file
// whose name ends in ".gz" arrives packed, whatever its server says of it.
class Http : public Latest<Http> {
public:
    virtual ~Http() = default;

    // Starts at once. The exchange ends with the last reference to it.
    [[nodiscard]] virtual Ref<HttpExchange> send(HttpRequest request, Callable<HttpResponse&> done) = 0;
    // Sends without anyone reading the answer.
    virtual void post(HttpRequest request) = 0;

    // Writes what arrives into the file. `written` is told how many bytes have come since the last time; `ended` comes
    // once, when the file is closed or the download has failed.
    [[nodiscard]] virtual Ref<HttpDownload> download(const std::string& url, const File& file,
                                                     Callable<std::uint64_t> written,
                                                     Callable<const HttpDownload&> ended) = 0;

    // The device has another network than before.
    Signal<> networkChanged;
};

}  // namespace korvadia
