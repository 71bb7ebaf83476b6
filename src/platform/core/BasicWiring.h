#pragma once

#include <vector>

#include "core/Context.h"

namespace korvadia {

// What a feature makes known to the rest of the application: one function with a row for each of its classes. The rows
// of all features are applied kind by kind, in the order of `Kind`.
class BasicWiring {
public:
    template <class T>
    void signal() {
        add(SIGNAL, single<T, T>);
    }
    template <class T>
    void signalPerField() {
        add(SIGNAL, perField<T>);
    }
    template <class Signal, class Command>
    void command() {
        add(COMMAND, [](Context& context, const Row&) { context.commands.map<Signal, Command>(); });
    }
    template <class Signal, class Command>
    void commandOnce() {
        add(COMMAND_ONCE, [](Context& context, const Row&) { context.commands.mapOnce<Signal, Command>(); });
    }
    template <class T>
    void service() {
        add(SERVICE, single<T, T>);
    }
    template <class Interface, class T>
    void service() {
        add(SERVICE, single<Interface, T>);
    }
    template <class T>
    void utility() {
        add(UTILITY, single<T, T>);
    }
    template <class T>
    void manager() {
        add(MANAGER, single<T, T>);
    }
    template <class T>
    void model() {
        add(MODEL, single<T, T>);
    }
    template <class T>
    void initializer() {  // a new one for each field
        add(INITIALIZER, perField<T>);
    }
    template <class T>
    void factory() {
        add(FACTORY, single<T, T>);
    }
    template <class View, class Mediator, class As = View>
    void mediator() {
        add(MEDIATOR, [](Context& context, const Row&) { context.mediators.map<View, Mediator, As>(); });
    }

    // An object that is made while the application is wired, for the fields that ask for this name.
    template <class T>
    void ready(const char* name, T* (*make)()) {
        const auto apply = [](Context& context, const Row& row) {
            context.injector.mapOwned(reinterpret_cast<T* (*)()>(row.function)(), row.name);
        };
        add(READY, apply, reinterpret_cast<void (*)()>(make), name);
    }
    // An entry in a table of another feature: `wiring.entry<Models>([](Models& models) { models.add<Gods>("Gods"); });`
    template <class Table>
    void entry(void (*enter)(Table&)) {
        const auto apply = [](Context& context, const Row& row) {
            reinterpret_cast<void (*)(Table&)>(row.function)(context.injector.get<Table>());
        };
        add(ENTRY, apply, reinterpret_cast<void (*)()>(enter));
    }

    void apply(Context& context);

protected:
    enum Kind {
        SIGNAL,
        COMMAND,
        COMMAND_ONCE,
        SERVICE,
        UTILITY,
        MANAGER,
        MODEL,
        INITIALIZER,
        READY,
        FACTORY,
        ENTRY,
        MEDIATOR,
        KINDS
    };
    struct Row {
        void (*apply)(Context&, const Row&);
        void (*function)();
        const char* name;
    };
    template <class Interface, class T>
    static void single(Context& context, const Row&) {
        context.injector.mapSingletonOf<Interface, T>();
    }
    template <class T>
    static void perField(Context& context, const Row&) {
        context.injector.mapClass<T>();
    }
    void add(Kind kind, void (*apply)(Context&, const Row&), void (*function)() = nullptr, const char* name = "") {
        _rows[kind].push_back({apply, function, name});
    }

private:
    std::vector<Row> _rows[KINDS];
};

}  // namespace korvadia
