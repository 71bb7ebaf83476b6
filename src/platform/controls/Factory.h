/*
 * Hides a callable that yields a Ref<T> behind a counted maker with one virtual method, so that a
 * factory can be stored and passed on whatever it was built from.
 */
#pragma once

#include "core/Ref.h"

namespace korvadia {

// Makes a new object at each call: by a function, a lambda, or simply of a class.
//     list->set_rowFactory(Factory<ItemRenderer>::of<ReportRow>());
template <class T>
class Factory {
public:
    Factory() = default;
    // Without this constraint the constructor would accept an argument of any type, and the
    // mistake would show only inside Maker.
    template <class Function>
        requires requires(Function function) { Ref<T>(function()); }
    Factory(Function function) : _maker(new Maker<Function>(std::move(function))) {}
    template <class Made, class... Values>
    static Factory of(Values... values) {
        // The values are copied into the lambda and used again at each call, so the objects made
        // all start from the same arguments.
        return [values...] { return make<Made>(values...); };
    }

    // An empty factory gives a null Ref instead of failing; test the factory first where an object
    // is needed.
    Ref<T> operator()() const { return _maker ? _maker->make() : Ref<T>(); }
    explicit operator bool() const { return static_cast<bool>(_maker); }
    bool operator==(const Factory&) const = default;

private:
    struct AnyMaker : Counted {
        virtual Ref<T> make() = 0;
    };
    template <class Function>
    struct Maker : AnyMaker {
        explicit Maker(Function function) : function(std::move(function)) {}
        Ref<T> make() override { return function(); }
        Function function;
    };
    Ref<AnyMaker> _maker;
};

}  // namespace korvadia
