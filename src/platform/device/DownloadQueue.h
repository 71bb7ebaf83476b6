#pragma once

#include <string>
#include <vector>

#include "device/Http.h"

namespace korvadia {

// Downloads kept in memory, one after another in the order of adding. The first failure ends the queue. It ends with
// its owner.
class DownloadQueue : public Listener {
public:
    // The estimate, in bytes, only weighs the progress.
    void add(const std::string& name, const std::string& url, double estimatedSize);
    void start();

    Signal<> completed;
    Signal<const std::string&> failed;  // why

    double progress() const;  // from 0 to 1
    std::string& content(std::string_view name);

private:
    struct Item {
        std::string name;
        std::string url;
        double estimatedSize;
        std::string content;
    };
    void next();
    void onAnswer(HttpResponse& response);

    std::vector<Item> _items;
    std::size_t _at = 0;
    Ref<HttpExchange> _exchange;
};

}  // namespace korvadia
