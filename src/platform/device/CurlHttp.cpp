#include "device/CurlHttp.h"

#include <curl/curl.h>
#include <fcntl.h>
#include <sys/socket.h>

#include <algorithm>
#include <cstring>
#include <optional>

#include "core/Gzip.h"
#include "core/Loop.h"
#include "device/NetworkWatch.h"

namespace korvadia {

namespace {

constexpr long CONNECTIONS_PER_HOST = 6;  // further requests wait for their turn, unless they are urgent
constexpr long LONGEST_REST = 50;  // seconds. Servers close an idle connection after 60, just when a call may go out

std::string headerLine(const std::string& name, const std::string& value) {
    std::string line = value.empty() ? name + ";" : name + ": " + value;
    std::erase_if(line, [](char c) { return static_cast<unsigned char>(c) < ' '; });
    return line;
}

bool isThisMachine(std::string_view url) {
    const auto start = url.find("://");
    if (start == url.npos) return false;
    const auto host = url.substr(start + 3, url.find_first_of(":/?#", start + 3) - start - 3);
    return host == "localhost" || host.ends_with(".localhost") || host == "127.0.0.1";
}

bool namesPort(std::string_view url) {
    const auto end = url.find_first_of(":/?#", url.find("://") + 3);
    return end != url.npos && url[end] == ':';
}

std::shared_ptr<void> newConnections() {
    void* const share = curl_share_init();
    curl_share_setopt(share, CURLSHOPT_SHARE, CURL_LOCK_DATA_CONNECT);
    return {share, curl_share_cleanup};
}

bool isCertificateRefused(CURLcode code) {
    return code == CURLE_PEER_FAILED_VERIFICATION || code == CURLE_SSL_CONNECT_ERROR ||
           code == CURLE_SSL_CACERT_BADFILE;
}

}  // namespace

std::string formEncoded(const std::vector<std::pair<std::string, std::string>>& variables) {
    const auto escaped = [](const std::string& text) {
        const std::unique_ptr<char, void (*)(void*)> result(
            curl_easy_escape(nullptr, text.data(), static_cast<int>(text.size())), curl_free);
        return std::string(result.get());
    };
    std::string form;
    for (const auto& [name, value] : variables)
        form += (form.empty() ? "" : "&") + escaped(name) + '=' + escaped(value);
    return form;
}

// Base of exchanges and downloads. They report everything in a later turn, and only while they run.
class CurlHttp::Transfer : public Listener {
public:
    Transfer(CurlHttp& http, HttpRequest request) : _http(&http), _request(std::move(request)), _work(http._loop) {
        setReceiver();
        setTrust();
        setAddress();
        setContent();
        setRedirects();
        setConnections();
    }
    ~Transfer() override { stop(); }

    void start() {
        _http->_running.push_back(this);
        curl_multi_add_handle(_http->_sleeper.transfers(), _easy);
    }
    void finish(CURLcode code) {
        const auto query = _request.url.find('?');
        const bool isTelling = query == std::string::npos || !std::strstr(_message, _request.url.c_str() + query);
        if (code != CURLE_OK) _error = *_message && isTelling ? _message : curl_easy_strerror(code);
        long status = 0;
        curl_easy_getinfo(_easy, CURLINFO_RESPONSE_CODE, &status);
        _status = static_cast<int>(status);
        dropHandle();
        ended(code);
    }
    // If the request hasn't been sent yet, it goes out on the network that the device has now.
    void changeNetwork() {
        if (_wasSent) return;
        curl_multi_remove_handle(_http->_sleeper.transfers(), _easy);
        setConnections();
        curl_multi_add_handle(_http->_sleeper.transfers(), _easy);
    }
    void stop() {
        dropHandle();
        _work.reset();
        stopListening();
    }
    bool isUnderWay() const { return _work.has_value(); }

protected:
    virtual bool receive(std::string_view data) = 0;
    virtual void ended(CURLcode code) = 0;

    template <class Value>
    void set(CURLoption option, Value value) {
        curl_easy_setopt(_easy, option, value);
    }
    template <class Info>
    Info info(CURLINFO info) const {
        Info value{};
        curl_easy_getinfo(_easy, info, &value);
        return value;
    }
    template <class T>
    void later(T* self, void (T::*report)()) {
        Loop::current().post(Callable<>(self, report));
    }

    std::string _error;
    int _status = 0;
    bool _wasSent = false;

private:
    // Keeps curl from sending a request again by itself when a kept connection breaks: the server may have carried it
    // out.
    static int sendOnce(void* transfer, char*, char*, int, int) {
        auto& self = *static_cast<Transfer*>(transfer);
        const bool isAgain = std::exchange(self._wasSent, true);
        return isAgain && !self.onlyReads() ? CURL_PREREQFUNC_ABORT : CURL_PREREQFUNC_OK;
    }
    bool onlyReads() const { return _request.method == "GET" || _request.method == "HEAD"; }

    // When a request is given up, its connection drops what it has not sent yet, so that an order doesn't arrive when
    // the line is back. The connection also closes when the game starts another program, such as a browser, which would
    // keep it open.
    static int endWhatWaits(void*, curl_socket_t socket, curlsocktype) {
        const linger atOnce{1, 0};
        setsockopt(socket, SOL_SOCKET, SO_LINGER, &atOnce, sizeof atOnce);
        fcntl(socket, F_SETFD, FD_CLOEXEC);
        return CURL_SOCKOPT_OK;
    }
    void setReceiver() {
        set(CURLOPT_PRIVATE, this);
        set(CURLOPT_PREREQDATA, this);
        set(CURLOPT_PREREQFUNCTION, sendOnce);
        set(CURLOPT_SOCKOPTFUNCTION, endWhatWaits);
        // a connection of HTTP/2 stays open when a request is given up, and might still send it
        set(CURLOPT_HTTP_VERSION, CURL_HTTP_VERSION_1_1);
        set(CURLOPT_NOSIGNAL, 1L);
        set(CURLOPT_QUICK_EXIT, 1L);  // whoever gives up a request doesn't wait for a name server that is silent
        set(CURLOPT_ERRORBUFFER, _message);
        set(CURLOPT_WRITEDATA, this);
        set(CURLOPT_WRITEFUNCTION, receiveIn);
        set(CURLOPT_BUFFERSIZE, 256L << 10);
        set(CURLOPT_CONNECTTIMEOUT_MS, std::min(20'000L, static_cast<long>(_request.timeout)));
        // minus one, as curl still reuses a connection that has rested for exactly so many whole seconds
        set(CURLOPT_MAXAGE_CONN, LONGEST_REST - 1);
        // bytes a second: the screen is locked while an urgent answer trickles in
        set(CURLOPT_LOW_SPEED_LIMIT, _request.isUrgent ? 100L : 1L);
        set(CURLOPT_LOW_SPEED_TIME, std::max(1L, static_cast<long>(_request.timeout / 1000)));
    }
    static std::size_t receiveIn(const char* data, std::size_t, std::size_t size, void* transfer) {
        return static_cast<Transfer*>(transfer)->receive({data, size}) ? size : 0;
    }

    void setTrust() {
        set(CURLOPT_PROTOCOLS_STR, "http,https");
        const auto& certificate = _http->_settings.trustedCertificate;
        if (certificate.empty()) return;
        curl_blob trusted{const_cast<char*>(certificate.data()), certificate.size(), CURL_BLOB_COPY};
        set(CURLOPT_CAINFO_BLOB, &trusted);
        set(CURLOPT_CAPATH, nullptr);
    }

    void setAddress() {
        // An address with a space can't be sent.
        for (auto at = _request.url.find(' '); at != std::string::npos; at = _request.url.find(' ', at))
            _request.url.replace(at, 1, "%20");
        set(CURLOPT_URL, _request.url.c_str());
        set(CURLOPT_PATH_AS_IS, 1L);
        if (!isThisMachine(_request.url)) return;
        set(CURLOPT_NOPROXY, "*");
        set(CURLOPT_IPRESOLVE, CURL_IPRESOLVE_V4);
        const int port = _http->_settings.localPort;
        if (!port || namesPort(_request.url)) return;
        _connectTo = curl_slist_append(nullptr, ("::127.0.0.1:" + std::to_string(port)).c_str());
        set(CURLOPT_CONNECT_TO, _connectTo);
    }

    void setContent() {
        if (_request.method == "HEAD") set(CURLOPT_NOBODY, 1L);
        if (!onlyReads()) {
            set(CURLOPT_POSTFIELDS, _request.body.data());
            set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(_request.body.size()));
            set(CURLOPT_CUSTOMREQUEST, _request.method == "POST" ? nullptr : _request.method.c_str());
        }
        for (const auto& [name, value] : _request.headers)
            _headers = curl_slist_append(_headers, headerLine(name, value).c_str());
        _headers = curl_slist_append(_headers, "Expect:");
        // Asks for packed files as they are: some servers unpack them for clients that don't ask for gzip, and others
        // label them as gzip, for which curl would unpack them.
        if (_request.url.ends_with(".gz"))
            _headers = curl_slist_append(_headers, "Accept-Encoding: gzip");
        else
            set(CURLOPT_ACCEPT_ENCODING, "");
        set(CURLOPT_HTTPHEADER, _headers);
    }

    void setRedirects() {
        if (!_request.isForFile) return;
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_MAXREDIRS, 3L);
        set(CURLOPT_REDIR_PROTOCOLS_STR, "https");
    }

    // An urgent request gets a new connection, as a kept one may be dead without a sign. Such connections are counted
    // by themselves, so requests that hang take no place from them.
    void setConnections() {
        const auto connections = _request.isUrgent ? _http->_urgent : _http->_connections;
        set(CURLOPT_SHARE, connections.get());
        _connections = connections;  // last, as curl has to let go of the old ones before they end
        if (!_request.isUrgent) return;
        set(CURLOPT_FRESH_CONNECT, 1L);
        set(CURLOPT_FORBID_REUSE, 1L);
    }

    void dropHandle() {
        if (!_easy) return;
        std::erase(_http->_running, this);
        curl_multi_remove_handle(_http->_sleeper.transfers(), _easy);
        curl_easy_cleanup(std::exchange(_easy, nullptr));
        curl_slist_free_all(_headers);
        curl_slist_free_all(_connectTo);
    }

    CurlHttp* _http;
    HttpRequest _request;
    std::optional<Loop::Work> _work;
    std::shared_ptr<void> _connections;
    CURL* _easy = curl_easy_init();
    curl_slist* _headers = nullptr;
    curl_slist* _connectTo = nullptr;
    char _message[CURL_ERROR_SIZE] = {};
};

class CurlHttp::Exchange : public HttpExchange, public Transfer {
public:
    Exchange(CurlHttp& http, HttpRequest request, Callable<HttpResponse&> done)
        : Transfer(http, std::move(request)), _done(std::move(done)) {}
    bool isRunning() const override { return isUnderWay(); }
    void cancel() override { stop(); }
    std::uint64_t bytesReceived() const override { return _body.size(); }

private:
    bool receive(std::string_view data) override {
        if (_body.empty()) {
            const auto length = info<curl_off_t>(CURLINFO_CONTENT_LENGTH_DOWNLOAD_T);
            if (length > 0 && static_cast<std::size_t>(length) <= LARGEST_ANSWER) _body.reserve(length);
        }
        _body.append(data);
        return _body.size() <= LARGEST_ANSWER;
    }
    void ended(CURLcode) override { later(this, &Exchange::report); }
    void report() {
        const Ref<HttpExchange> self = this;
        const auto done = std::exchange(_done, {});
        HttpResponse response{_status, std::move(_body), std::move(_error), _wasSent};
        cancel();
        done(response);
    }

    Callable<HttpResponse&> _done;
    std::string _body;
};

class CurlHttp::Download : public HttpDownload, public Transfer {
public:
    Download(CurlHttp& http, HttpRequest request, File file, Callable<std::uint64_t> written,
             Callable<const HttpDownload&> ended)
        : Transfer(http, std::move(request)),
          _file(std::move(file)),
          _written(std::move(written)),
          _ended(std::move(ended)) {}
    bool isRunning() const override { return isUnderWay(); }
    void cancel() override {
        _out.reset();
        stop();
    }
    std::uint64_t bytesReceived() const override { return _reported; }
    Failure failure() const override { return _failure; }
    const std::string& error() const override { return _error; }

private:
    struct Closing {
        std::shared_ptr<Files::Writer> out;
        std::string error;
    };

    bool receive(std::string_view data) override {
        if (info<long>(CURLINFO_RESPONSE_CODE) != 200) return false;
        if (!write(data)) return false;
        _received += data.size();
        later(this, &Download::reportBlock);
        return true;
    }
    bool write(std::string_view data) {
        try {
            if (!_out) _out = Files::current().writer(_file);
            _out->append(data);
            return true;
        } catch (const FileError& error) {
            fail(Failure::File, error.what());
            return false;
        }
    }
    void ended(CURLcode code) override {
        if (_failure == Failure::None) {
            if (_status != 0 && _status != 200)
                fail(Failure::Transfer, "Status " + std::to_string(_status));
            else if (code != CURLE_OK)
                fail(isCertificateRefused(code) ? Failure::Security : Failure::Transfer, _error);
            else
                write({});
        }
        if (_failure != Failure::None) return later(this, &Download::report);

        const auto closing = std::make_shared<Closing>(Closing{std::move(_out), {}});
        const auto close = [closing] {
            try {
                closing->out->close();
            } catch (const FileError& error) {
                closing->error = error.what();
            }
            closing->out.reset();
        };
        Loop::current().background(close, [closing, closed = Callable<const std::string&>(this, &Download::closed)] {
            closed(closing->error);
        });
    }
    void closed(const std::string& error) {
        if (!error.empty()) fail(Failure::File, error);
        report();
    }
    void fail(Failure failure, std::string error) {
        _failure = failure;
        _error = std::move(error);
    }
    void reportBlock() {
        if (const auto block = _received - std::exchange(_reported, _received)) _written(block);
    }
    void report() {
        const Ref<HttpDownload> self = this;
        const auto ended = std::exchange(_ended, {});
        cancel();
        ended(*this);
    }

    File _file;
    Callable<std::uint64_t> _written;
    Callable<const HttpDownload&> _ended;
    std::shared_ptr<Files::Writer> _out;
    std::uint64_t _received = 0;
    std::uint64_t _reported = 0;
    Failure _failure = Failure::None;
};

CurlHttp::CurlHttp(Loop& loop, Sleeper& sleeper, HttpSettings settings)
    : _loop(loop), _sleeper(sleeper), _settings(std::move(settings)), _urgent(newConnections()) {
    curl_multi_setopt(sleeper.transfers(), CURLMOPT_MAX_HOST_CONNECTIONS, CONNECTIONS_PER_HOST);
    _sleeper.add(this);
    networkChanged.add(this, &CurlHttp::onNetworkChanged);
    _network = std::make_unique<NetworkWatch>(loop, sleeper, networkChanged);
}

CurlHttp::~CurlHttp() {
    while (!_running.empty()) _running.back()->stop();
    _sleeper.remove(this);
}

// The connections of the network before may be dead without a sign. So no other request uses them or waits for them.
void CurlHttp::onNetworkChanged() {
    _connections = newConnections();
    for (Transfer* const transfer : _running) transfer->changeNetwork();
}

Ref<HttpExchange> CurlHttp::send(HttpRequest request, Callable<HttpResponse&> done) {
    const auto exchange = make<Exchange>(*this, std::move(request), std::move(done));
    exchange->start();
    return exchange;
}

void CurlHttp::post(HttpRequest request) {
    std::erase_if(_unread, [](const auto& exchange) { return !exchange->isRunning(); });
    _unread.push_back(send(std::move(request), {}));
}

Ref<HttpDownload> CurlHttp::download(const std::string& url, const File& file, Callable<std::uint64_t> written,
                                     Callable<const HttpDownload&> ended) {
    const auto download =
        make<Download>(*this, HttpRequest{.url = url, .isForFile = true}, file, std::move(written), std::move(ended));
    download->start();
    return download;
}

bool CurlHttp::take() {
    if (_running.empty()) return false;
    int running = 0, waiting = 0;
    curl_multi_perform(_sleeper.transfers(), &running);
    bool isSomething = false;
    while (const CURLMsg* message = curl_multi_info_read(_sleeper.transfers(), &waiting)) {
        if (message->msg != CURLMSG_DONE) continue;
        const CURLcode result = message->data.result;
        void* transfer = nullptr;
        curl_easy_getinfo(message->easy_handle, CURLINFO_PRIVATE, &transfer);
        static_cast<Transfer*>(transfer)->finish(result);
        isSomething = true;
    }
    return isSomething;
}

}  // namespace korvadia
