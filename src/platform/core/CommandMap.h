#pragma once

#include <vector>

#include "core/Command.h"
#include "core/Injector.h"

namespace korvadia {

// Which commands a signal runs, in the order of mapping. A pair of signal and command is mapped once at most.
class CommandMap {
public:
    explicit CommandMap(Injector& injector) : _injector(injector) {}
    CommandMap(const CommandMap&) = delete;
    ~CommandMap();

    // The signal is the one instance of its class, which the injector gives to all.
    template <class SignalClass, class CommandClass>
    void map() {
        map<CommandClass>(signal<SignalClass>(), false);
    }
    template <class SignalClass, class CommandClass>
    void mapOnce() {  // the row ends after the command has run once
        map<CommandClass>(signal<SignalClass>(), true);
    }
    // The same for a signal that the injector doesn't make, such as `Context::startupComplete`.
    template <class CommandClass, class... Values>
    void map(Signal<Values...>& signal, bool once = false) {
        if (contains(&signal, typeKey<CommandClass>())) return;
        auto* const row = new TypedRow<CommandClass, Values...>(*this, signal, once);
        add(row);
        signal.add(row, &TypedRow<CommandClass, Values...>::run);
    }

private:
    friend class Command;
    struct Row : Counted, Listener {
        Row(CommandMap& map, SignalList& signal, TypeKey command, bool once)
            : map(map), signal(&signal), command(command), once(once) {}
        CommandMap& map;
        SignalList* const signal;
        const TypeKey command;
        const bool once;
    };
    template <class CommandClass, class... Values>
    struct TypedRow : Row {
        TypedRow(CommandMap& map, SignalList& signal, bool once) : Row(map, signal, typeKey<CommandClass>(), once) {}
        void run(Values... values) {
            const Ref<Row> held(this);
            const Ref<CommandClass> made = this->map._injector.template make<CommandClass>();
            this->map.begin(*made);
            execute(*made, &CommandClass::execute, values...);
            if (this->once) this->map.remove(this->signal, this->command);
        }
        template <class Owner, class... Taken>
        static void execute(CommandClass& command, void (Owner::*execute)(Taken...), Values&... values) {
            HandlerFit<HandlerCall<Owner, decltype(execute)>, Values&...>::call(&command, execute, values...);
        }
    };

    template <class SignalClass>
    SignalClass& signal() {
        if (!_injector.isMapped<SignalClass>()) _injector.mapSingleton<SignalClass>();
        return _injector.get<SignalClass>();
    }
    bool contains(const SignalList* signal, TypeKey command) const;
    void add(Row* row);
    void remove(const SignalList* signal, TypeKey command);
    void begin(Command& command) { command._map = this; }

    Injector& _injector;
    std::vector<Ref<Row>> _rows;
    std::vector<Ref<Command>> _staying;
};

}  // namespace korvadia
