#pragma once

#include "core/BasicWiring.h"
#include "foundation/ResetManager.h"
#include "foundation/ScreenTable.h"

namespace korvadia {

class Theme;

// What the features add to the game's theme.
struct Looks {
    std::vector<void (*)(Theme&)> setups;
};

// The rows of the game's features. The build calls every function of the client that is named and written like this:
//     void wireWarehouse(Wiring& wiring) { … }
class Wiring : public BasicWiring {
public:
    // Once one of these is made, its `reset()`, if it has one, runs at every logout from a world.
    template <class T>
    void model() {
        add(MODEL, worldly<T>);
    }
    template <class T>
    void manager() {
        add(MANAGER, worldly<T>);
    }
    template <class T>
    void service() {
        add(SERVICE, worldly<T>);
    }
    using BasicWiring::service;

    template <class View, class MediatorClass>
    void screen(std::string_view id) {
        _screens.push_back(ScreenRow::of<View>(id));
        mediator<View, MediatorClass>();
    }
    void looks(void (*setup)(Theme&)) { _looks.setups.push_back(setup); }

    void apply(Context& context);

private:
    struct ResetName {
        void reset();
    };
    template <class T>
    struct ResetProbe : T, ResetName {};

    template <class T>
    static void worldly(Context& context, const Row&) {
        if constexpr (requires { &T::reset; }) {
            constexpr auto ready = [](Injector& injector, void* object) {
                injector.get<ResetManager>().registerForWorldLogoutReset(static_cast<T*>(object), &T::reset);
                MakerOf<T>::ready(injector, object);
            };
            static constexpr Maker maker{typeKey<T>(), ready, MakerOf<T>::destroy};
            context.injector.mapSingleton(ClassOf<T>{&maker, MakerOf<T>::construct});
        } else {
            static_assert(
                requires { &ResetProbe<T>::reset; }, "reset() must be public");
            context.injector.mapSingleton<T>();
        }
    }

    std::vector<ScreenRow> _screens;
    Looks _looks;
};

}  // namespace korvadia
