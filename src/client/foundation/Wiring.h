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
    // Once such an object is made, its `reset()`, if it has one, runs at every logout from a world.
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

    // A screen, and its mediator if it has one. The path says whether it is a main screen, or the content of a frame or
    // a tab.
    template <class View, class MediatorClass = void>
    void screen(const NavigationPath& path) {
        enter<View, MediatorClass>(path);
    }
    template <class View, class MediatorClass = void>
    void holder(std::string_view viewstateId) {
        enter<View, MediatorClass>({ScreenRow::HOLDER, viewstateId});
    }
    template <class View, class MediatorClass = void>
    void holderScreen(std::string_view holdersViewstateId, std::string_view screenId) {
        enter<View, MediatorClass>({ScreenRow::HOLDER_SCREEN, screenId, holdersViewstateId});
    }
    template <class View, class MediatorClass = void>
    void popUp(std::string_view viewstateId) {
        enter<View, MediatorClass>({ScreenRow::POP_UP_SCREEN, viewstateId});
    }
    template <class View, class MediatorClass = void>
    void hud(HudPlace place) {
        enter<View, MediatorClass>(place);
    }

    void looks(void (*setup)(Theme&)) { _looks.setups.push_back(setup); }

    void apply(Context& context);

private:
    template <class View, class MediatorClass>
    void enter(ScreenRow::Key key) {
        constexpr bool hasMediator = !std::is_void_v<MediatorClass>;
        _screens.push_back(ScreenRow::of<View>(std::move(key), hasMediator));
        if constexpr (hasMediator) mediator<View, MediatorClass>();
    }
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
            static_assert(requires { &ResetProbe<T>::reset; }, "reset() must be public");
            context.injector.mapSingleton<T>();
        }
    }

    std::vector<ScreenRow> _screens;
    Looks _looks;
};

}  // namespace korvadia
