#include "device/DownloadQueue.h"

#include <algorithm>
#include <stdexcept>

#include "core/Loop.h"

namespace korvadia {

void DownloadQueue::add(const std::string& name, const std::string& url, double estimatedSize) {
    _items.push_back({name, url, estimatedSize, {}});
}

void DownloadQueue::start() {
    _at = 0;
    Loop::current().post(Callable<>(this, &DownloadQueue::next));
}

void DownloadQueue::next() {
    if (_at < _items.size())
        _exchange = Http::current().send({_items[_at].url}, {this, &DownloadQueue::onAnswer});
    else
        completed.dispatch();
}

void DownloadQueue::onAnswer(HttpResponse& response) {
    if (response.status != 200 || !response.isWhole()) {
        const std::string why = response.isWhole() ? "Status " + std::to_string(response.status) : response.error;
        return failed.dispatch(_items[_at].name + ": " + why);
    }
    _items[_at++].content = std::move(response.body);
    next();
}

double DownloadQueue::progress() const {
    double all = 0, done = 0;
    for (std::size_t i = 0; i < _items.size(); ++i) {
        const double size = _items[i].estimatedSize;
        all += size;
        if (i < _at)
            done += size;
        else if (i == _at && _exchange)
            done += std::min(size, static_cast<double>(_exchange->bytesReceived()));
    }
    return all > 0 ? done / all : 0;
}

std::string& DownloadQueue::content(std::string_view name) {
    const auto found = std::ranges::find(_items, name, &Item::name);
    if (found == _items.end()) throw std::out_of_range("No such download: " + std::string(name));
    return found->content;
}

}  // namespace korvadia
