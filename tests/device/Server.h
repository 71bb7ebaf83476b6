#pragma once

#include <httplib.h>

#include <memory>
#include <string>
#include <thread>

#include "practice/servers/Certificate.h"

namespace korvadia::test {

// A server on this machine, which has its own port and runs until the test ends.
class Server {
public:
    explicit Server(const practice::Certificate* certificate = nullptr);
    ~Server();

    httplib::Server& operator*() const { return *_server; }
    httplib::Server* operator->() const { return _server.get(); }
    std::string url(const std::string& path, const std::string& host = "localhost") const;
    int port() const { return _port; }

private:
    std::unique_ptr<httplib::Server> _server;
    std::string _scheme;
    int _port;
    std::thread _thread;
};

}  // namespace korvadia::test
