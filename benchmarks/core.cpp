/*
 * Times three basic parts of the client, each beside the plainest code that does comparable work:
 * a signal beside virtual calls, an object with injected fields beside a plain one, and JSON read
 * through JsonValue beside the bare parser. Single calls are too short to time, so the first two
 * are repeated 200,000 times in each run. All three add their row to one report, whose status main
 * returns.
 */
#include <boost/json.hpp>
#include <memory>
#include <string>
#include <vector>

#include "Report.h"
#include "core/Injector.h"
#include "core/JsonValue.h"
#include "core/Signal.h"

using namespace korvadia;

namespace {

struct Hearer : Listener {
    virtual void hear(int value) { sum += value; }
    int sum = 0;
};
struct LoudHearer : Hearer {
    void hear(int value) override { sum += 2 * value; }
};

// The nanoseconds of one call, measured over many.
template <class Call>
double nanoseconds(Call call) {
    constexpr int calls = 200000;
    // The fastest of nine runs, in milliseconds for all calls, becomes nanoseconds for one: 2 ms
    // give 1e6 / 200,000 * 2 = 10 ns.
    return 1e6 / calls * bench::fastest(9, [&] {
               for (int i = 0; i < calls; ++i) call(i);
           });
}

void compareSignal(bench::Report& report) {
    std::vector<std::unique_ptr<Hearer>> hearers;
    Signal<int> signal;
    for (int i = 0; i < 10; ++i) {
        // Two classes in turn, so that the calls compared with the signal do not all lead to the
        // same function.
        if (i % 2)
            hearers.push_back(std::make_unique<Hearer>());
        else
            hearers.push_back(std::make_unique<LoudHearer>());
        signal.add(hearers.back().get(), &Hearer::hear);
    }
    const double plain = nanoseconds([&](int i) {
        for (auto& hearer : hearers) hearer->hear(i);
    });
    const double told = nanoseconds([&](int i) { signal.dispatch(i); });
    report.beside("signal with 10 listeners, 10 virtual calls", told, "ns", plain, 3);
}

// The number makes each model a type of its own, so that the injector can hold 200 separate
// mappings.
template <int>
struct Model {
    int value = 1;
};
struct Injected {
    Inject<Model<0>> a;
    Inject<Model<1>> b;
    Inject<Model<2>> c;
    Inject<Model<3>> d;
    Inject<Model<4>> e;
    Inject<Model<5>> f;
};
struct Plain {
    void* fields[6] = {};
};

void compareInjector(bench::Report& report) {
    Injector injector;
    [&]<int... I>(std::integer_sequence<int, I...>) {
        (injector.mapSingleton<Model<I>>(), ...);
    }(std::make_integer_sequence<int, 200>());
    int made = 0;
    const double plain = nanoseconds([&](int) {
        const auto object = std::make_unique<Plain>();
        // Tells the compiler that the object is used; otherwise it could leave out the allocation
        // that is to be measured.
        asm volatile("" : : "r"(object.get()) : "memory");
    });
    // Reads a value through an injected field of each object. Every call adds 1, at most 1,800,000
    // in nine runs, which an int can hold.
    const double filled = nanoseconds([&](int) { made += injector.make<Injected>()->f->value; });
    report.beside("object with 6 injected fields, plain object", filled, "ns", plain, 15);
}

std::string answer() {
    std::string towns;
    // Ends by the size of the text, not by a number of towns. The points are written as a string,
    // so reading them as an integer below includes the conversion.
    for (int i = 0; towns.size() < 6'000'000; ++i) {
        const auto id = std::to_string(i);
        towns += (i ? ",{\"id\":" : "{\"id\":") + id + ",\"name\":\"Town of somebody " + id + "\",\"island_x\":" + id +
                 ",\"resources\":{\"wood\":" + id + ".25,\"stone\":123,\"iron\":4567},\"on_small_island\":false," +
                 "\"points\":\"1234\",\"god\":null,\"units\":[1,2,3,4],\"player_id\":84721}";
    }
    return "{\"status\":\"ok\",\"result\":[" + towns + "]}";
}

void compareJson(bench::Report& report) {
    const std::string text = answer();
    const double bare = bench::fastest(15, [&] { boost::json::parse(text); });
    double sum = 0;
    // Includes the parsing, so the ratio shows what JsonValue and reading the fields add: beside
    // 30 ms for the parser, 39 ms are allowed.
    const double read = bench::fastest(15, [&] {
        const auto value = JsonValue::parse(text);
        for (const Json town : value["result"].items())
            sum += town["points"].integer() + town["resources"]["wood"].number() + town["name"].text().size();
    });
    report.beside("6 MB answer and 3 fields a town, bare parser", read, "ms", bare, 1.3);
}

}  // namespace

int main() {
    bench::Report report("core");
    compareSignal(report);
    compareInjector(report);
    compareJson(report);
    return report.status();
}
