#pragma once

#include <functional>
#include <memory>
#include <string>

#include "practice/servers/Reception.h"

namespace korvadia::practice {

class Certificate;

struct Page {
    int status = 200;
    std::string body;
    std::string type = "text/plain";
    bool isCut = false;
    bool isLabelled = false;  // as packed for the way
};

// What is asked for beside the game's calls: map files, pictures, error reports, the control address.
struct PageRequest {
    std::string host;
    std::string path;
    std::map<std::string, std::string> query;
    std::string body;
    bool isPost = false;
    bool takesGzip = false;
};

// The HTTPS server, open to this machine only. Hands on what comes, from several threads.
class Gate {
public:
    struct Handlers {
        std::function<Reply(const Arrival&)> call;
        std::function<Page(const PageRequest&)> page;
        std::function<bool(const std::string& path)> breaksFile;  // whether the connection breaks in its middle
        std::function<bool()> movesFile;                          // whether it lies on another host now
    };

    Gate(const Certificate& certificate, int port, const std::string& assets, Handlers handlers);
    ~Gate();

    int port() const;
    void open();
    void close();  // without waiting for clients to hang up

private:
    class Connections;
    struct Parts;
    std::unique_ptr<Parts> _parts;
};

}  // namespace korvadia::practice
