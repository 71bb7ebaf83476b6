/*
 * Takes the place of the network: a request leaves its callback in a field, and nothing is
 * answered until the benchmark calls that callback with a response of its own.
 */
#pragma once

#include "device/Http.h"

namespace korvadia::bench {

// Answers when the benchmark says so.
struct StillHttp : Http {
    struct Exchange : HttpExchange {
        bool isRunning() const override { return true; }
        std::uint64_t bytesReceived() const override { return 0; }
        void cancel() override {}
    };
    Ref<HttpExchange> send(HttpRequest, Callable<HttpResponse&> done) override {
        // Holds one callback at a time; a further request replaces it.
        waiting = std::move(done);
        return make<Exchange>();
    }
    void post(HttpRequest) override {}
    Ref<HttpDownload> download(const std::string&, const File&, Callable<std::uint64_t>,
                               Callable<const HttpDownload&>) override {
        return {};
    }
    Callable<HttpResponse&> waiting;
};

}  // namespace korvadia::bench
