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
    bool isLabelled = false;  // whether the header says that the body is compressed with gzip
};

// A request that isn't one of the game's calls: for map files, pictures, error reports or the control address.
struct PageRequest {
    std::string host;
    std::string path;
    std::map<std::string, std::string> query;
    std::string body;
    bool isPost = false;
    bool takesGzip = false;
};

// The HTTPS server, which only answers this machine. It calls its handlers on several threads at once.
class Gate {
public:
    struct Handlers {
        std::function<Reply(const Arrival&)> call;
        std::function<Page(const PageRequest&)> page;
        // whether to break the connection in the middle of this file
        std::function<bool(const std::string& path)> breaksFile;
        std::function<bool()> movesFile;  // whether to redirect the request to another host
    };

    Gate(const Certificate& certificate, int port, const std::string& assets, Handlers handlers);
    ~Gate();

    int port() const;
    void open();
    void close();  // doesn't wait until clients close their connections

private:
    class Connections;
    struct Parts;
    std::unique_ptr<Parts> _parts;
};

}  // namespace korvadia::practice
