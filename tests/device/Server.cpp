/*
 * Runs an HTTP or HTTPS server on a free local port, in its own thread, from construction to
 * destruction. The constructor returns only when the server is running, so a test can send
 * requests at once. Handlers run outside the test's thread.
 */
#include "device/Server.h"

namespace korvadia::test {

Server::Server(const practice::Certificate* certificate) : _scheme(certificate ? "https://" : "http://") {
    if (certificate)
        _server = std::make_unique<httplib::SSLServer>(certificate->certificate(), certificate->key());
    else
        _server = std::make_unique<httplib::Server>();
    _server->set_tcp_nodelay(true);
    _server->set_keep_alive_max_count(1);  // otherwise the server would wait for kept connections when it ends
    _port = _server->bind_to_any_port("127.0.0.1");
    _thread = std::thread([this] { _server->listen_after_bind(); });
    while (!_server->is_running()) std::this_thread::yield();
}

Server::~Server() {
    // stop() makes listen_after_bind() return, which join() waits for. Destroying a thread that
    // was not joined would end the program.
    _server->stop();
    _thread.join();
}

std::string Server::url(const std::string& path, const std::string& host) const {
    return _scheme + host + ":" + std::to_string(_port) + path;
}

}  // namespace korvadia::test
