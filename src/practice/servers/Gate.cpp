/*
 * Runs an HTTPS server on the loopback address and translates between the library's requests and
 * the handlers that the owner passes in. Requests for "/api" become an Arrival, and send() turns
 * the Reply into a response; other GET and POST requests that no mounted folder serves go to the
 * page handler. The constructor sets the routes and binds the port, open() starts the listening
 * thread, and close() ends it. The TLS callback notes the socket of a connection twice: in a
 * thread-local number, to break that one, and in Connections, to end them together.
 */
#include "practice/servers/Gate.h"

#include <httplib.h>

#include <filesystem>
#include <set>
#include <thread>

#include "practice/servers/Certificate.h"

namespace korvadia::practice {
namespace {

// the library would compress answers of the plain type "application/json"
constexpr const char* plainJson = "application/json;charset=utf-8";
constexpr int workers = 32;  // each open connection needs one of these threads
constexpr const char* filesHost = ".files";
// The socket of the connection that this worker thread serves. onTls() sets it during the
// handshake, which runs on the same thread, so breakConnection() needs no argument.
thread_local int connection = -1;

// The folder with the pictures for offers. It is beside the sources, like the worlds.
std::string picturesFolder() {
    // Starts from the executable, not from the working directory: /a/b/c/d/app leads to
    // /a/src/practice/pictures.
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../../../src/practice/pictures";
}

// The library's parameters may repeat a key; the map keeps one value for each.
std::map<std::string, std::string> asMap(const httplib::Params& params) { return {params.begin(), params.end()}; }

// The first label of the host: "de1.practice.localhost" and "de1.files.practice.localhost" both
// give "de1", so a redirected request still reaches its world. A host without a dot stays whole,
// with its port.
std::string hostOf(const httplib::Request& request) {
    const std::string host = request.get_header_value("Host");
    return host.substr(0, host.find('.'));
}

std::string bodyOf(const httplib::ContentReader& reader) {
    std::string body;
    // The library hands over the body in pieces, and true asks it for the next one.
    reader([&](const char* data, std::size_t size) {
        body.append(data, size);
        return true;
    });
    return body;
}

Arrival arrivalFrom(const httplib::Request& request, const std::string& body) {
    httplib::Params form;
    httplib::detail::parse_query_text(body, form);
    Arrival arrival{.host = hostOf(request),
                    .isGet = request.method == "GET",
                    .version = request.get_header_value("X-API-VERSION"),
                    .query = asMap(request.params)};
    // A GET carries the call in the address, a POST in its form. The end iterator below is chosen
    // by the same condition, as iterators of different containers must not be compared.
    const auto json = arrival.isGet ? request.params.find("json") : form.find("json");
    boost::system::error_code error;
    // Text that can't be parsed leaves a null value instead of throwing, and the reception then
    // reports a call without JSON.
    if (json != (arrival.isGet ? request.params.end() : form.end())) arrival.call = json::parse(json->second, error);
    return arrival;
}

// Shuts the socket down but doesn't close it: the number still belongs to the library, which
// closes it later.
void breakConnection() { ::shutdown(connection, SHUT_RDWR); }

void send(const Reply& reply, const httplib::Request& request, httplib::Response& response) {
    // The delay comes before the cut, so a reply with both keeps the client waiting and then
    // breaks off. Meanwhile the worker thread is occupied.
    if (reply.delay > 0) std::this_thread::sleep_for(std::chrono::milliseconds(reply.delay));
    if (reply.isCut) return breakConnection();
    response.status = reply.status;
    // With 307 the client repeats the same method and body. The address is the one it has just
    // used.
    if (reply.status == 307)
        response.set_header("Location", "https://" + request.get_header_value("Host") + request.target);
    // A page takes precedence over the content. A status other than 200 without a page gets an
    // empty body, not JSON.
    std::string body = reply.page.empty() && reply.status == 200 ? json::serialize(reply.content) : reply.page;
    // Shortened before the library sets the length: of 101 bytes, 50 arrive as a complete HTTP
    // answer whose text breaks off.
    if (reply.isTruncated) body.resize(body.size() / 2);
    response.set_content(std::move(body), reply.page.starts_with('<') ? "text/html" : plainJson);
}

// Cuts the file in half. The library provides it as a text or, in later versions, in pieces.
void sendHalf(httplib::Response& response) {
    httplib::ContentProvider whole = std::exchange(response.content_provider_, nullptr);
    std::size_t size = response.content_length_;
    if (!whole) {
        // Shared, because the provider below is copied into a std::function and the text must live
        // until the last piece is sent.
        const auto body = std::make_shared<const std::string>(std::exchange(response.body, {}));
        size = body->size();
        whole = [body](std::size_t from, std::size_t length, httplib::DataSink& sink) {
            return sink.write(body->data() + from, length);
        };
    }
    response.set_content_provider(size, "application/octet-stream",
                                  [whole](std::size_t offset, std::size_t length, httplib::DataSink& sink) {
                                      // The header promises the full size, but the first call
                                      // writes half and the next one returns false, which makes
                                      // the library give up the connection. Of 1000 bytes, 500
                                      // arrive.
                                      return offset == 0 && whole(0, length / 2, sink);
                                  });
}

}  // namespace

// The open connections, so that the server can end them.
class Gate::Connections {
public:
    void add(int socket) {
        const std::lock_guard lock(_mutex);
        // Numbers stay in the set after their sockets close, so endAll() has to check each one.
        _sockets.insert(socket);
    }
    // Checks the port, as the number of a closed socket may belong to another connection by now.
    void endAll(int port) {
        const std::lock_guard lock(_mutex);
        for (const int socket : _sockets) {
            sockaddr_in address{};
            socklen_t size = sizeof address;
            const bool isOpen = getsockname(socket, reinterpret_cast<sockaddr*>(&address), &size) == 0;
            if (isOpen && address.sin_family == AF_INET && ntohs(address.sin_port) == port)
                ::shutdown(socket, SHUT_RDWR);
        }
    }

private:
    // Worker threads add sockets while another thread may be in endAll().
    std::mutex _mutex;
    std::set<int> _sockets;
};

struct Gate::Parts {
    Parts(const Certificate& certificate, Handlers handlers)
        : server(certificate.certificate(), certificate.key()), handlers(std::move(handlers)) {}

    static void onTls(const SSL* ssl, int where, int) {
        // OpenSSL reports many steps of a connection here; just the finished handshake counts.
        if (!(where & SSL_CB_HANDSHAKE_DONE)) return;
        connection = SSL_get_fd(ssl);
        static_cast<Connections*>(SSL_CTX_get_app_data(SSL_get_SSL_CTX(ssl)))->add(connection);
    }

    void answerPage(const httplib::Request& request, const std::string& body, httplib::Response& response) const {
        const Page page =
            handlers.page({.host = hostOf(request),
                           .path = request.path,
                           .query = asMap(request.params),
                           .body = body,
                           .isPost = request.method == "POST",
                           .takesGzip = request.get_header_value("Accept-Encoding").find("gzip") != std::string::npos});
        // A cut page leaves the response unfilled, as nothing of it should arrive.
        if (page.isCut) return breakConnection();
        response.status = page.status;
        response.set_content(page.body, page.type);
        if (page.isLabelled) response.set_header("Content-Encoding", "gzip");
    }

    // Redirects from "de1.practice.localhost" to "de1.files.practice.localhost", which is the same server.
    httplib::Server::HandlerResponse redirect(const httplib::Request& request, httplib::Response& response) const {
        std::string host = request.get_header_value("Host");
        // Calls stay where they are. A host that already has the ".files" part isn't redirected
        // again, which would go round in circles, and the handler is asked last, just for requests
        // that could move.
        const bool isForFile = request.method == "GET" && request.path != "/api";
        if (!isForFile || host.find(filesHost) != host.npos || !handlers.movesFile())
            return httplib::Server::HandlerResponse::Unhandled;
        response.set_redirect("https://" + host.insert(host.find('.'), filesHost) + request.target);
        return httplib::Server::HandlerResponse::Handled;
    }

    // Declared before the server and so destroyed after it, as the TLS context holds a plain
    // pointer to this member.
    Connections connections;
    httplib::SSLServer server;
    Handlers handlers;
    std::thread thread;
    int port = 0;
};

Gate::Gate(const Certificate& certificate, int port, const std::string& assets, Handlers handlers)
    : _parts(std::make_unique<Parts>(certificate, std::move(handlers))) {
    using httplib::ContentReader;
    using httplib::Request;
    using httplib::Response;
    httplib::SSLServer& server = _parts->server;
    // Both settings must be in place before the first handshake, since onTls() reads the pointer.
    SSL_CTX_set_app_data(server.ssl_context(), &_parts->connections);
    SSL_CTX_set_info_callback(server.ssl_context(), Parts::onTls);
    server.set_tcp_nodelay(true);
    server.set_keep_alive_max_count(1000000);
    server.set_keep_alive_timeout(300);
    // 64 << 20 is 67108864 bytes, or 64 MiB.
    server.set_payload_max_length(64 << 20);
    server.new_task_queue = [] { return new httplib::ThreadPool(workers); };
    // Runs before the mounted folders and the routes, so it can redirect requests for files in
    // those folders too.
    server.set_pre_routing_handler(
        [this](const Request& request, Response& response) { return _parts->redirect(request, response); });
    if (!assets.empty() && !server.set_mount_point("/assets", assets))
        throw std::runtime_error("there is no folder " + assets);
    // files that the lists of pictures name, if the folder exists
    server.set_mount_point("/android", assets + "/download/android");
    // If the folder doesn't exist, its requests fall through to the page handler.
    server.set_mount_point("/pictures", picturesFolder());
    server.set_file_request_handler([this](const Request& request, Response& response) {
        if (_parts->handlers.breaksFile(request.path)) sendHalf(response);
    });

    // Has to be registered before ".*", because the first route that matches wins. With a content
    // reader the library leaves the form unparsed, so arrivalFrom() does that.
    server.Post("/api", [this](const Request& request, Response& response, const ContentReader& reader) {
        send(_parts->handlers.call(arrivalFrom(request, bodyOf(reader))), request, response);
    });
    server.Get("/api", [this](const Request& request, Response& response) {
        send(_parts->handlers.call(arrivalFrom(request, "")), request, response);
    });
    server.Post(".*", [this](const Request& request, Response& response, const ContentReader& reader) {
        _parts->answerPage(request, bodyOf(reader), response);
    });
    server.Get(".*", [this](const Request& request, Response& response) { _parts->answerPage(request, "", response); });

    const std::string host = "127.0.0.1";
    if (port > 0 && !server.bind_to_port(host, port))
        throw std::runtime_error("port " + std::to_string(port) + " is taken");
    // Without a positive port the system chooses a free one. Binding happens here, so port() is
    // known before open().
    _parts->port = port > 0 ? port : server.bind_to_any_port(host);
}

// Destroying a std::thread that is still joinable would end the program.
Gate::~Gate() { close(); }

int Gate::port() const { return _parts->port; }

void Gate::open() {
    _parts->thread = std::thread([this] { _parts->server.listen_after_bind(); });
}

void Gate::close() {
    // Makes a second close(), or one without open(), do nothing.
    if (!_parts->thread.joinable()) return;
    // a stop() before the server runs would have no effect
    while (!_parts->server.is_running()) std::this_thread::yield();
    // stop() ends the accepting, but workers may still wait on idle connections for up to 300
    // seconds. Ending the sockets releases them, so that the join returns soon.
    _parts->server.stop();
    _parts->connections.endAll(_parts->port);
    _parts->thread.join();
}

}  // namespace korvadia::practice
