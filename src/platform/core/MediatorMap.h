#pragma once

#include <memory>
#include <typeinfo>

#include "core/Event.h"
#include "core/Injector.h"
#include "core/Mediator.h"
#include "core/ViewLife.h"

namespace korvadia {

// Which mediator a view gets while it is in the display tree. A row is for exactly its view class.
class MediatorMap : public ViewLife {
public:
    explicit MediatorMap(Injector& injector);
    ~MediatorMap() override;

    // `As` is the base or interface under which the mediator asks for its view. A view that is in the tree already gets
    // its mediator at once.
    template <class View, class MediatorClass, class As = View>
    void map() {
        map(typeid(View), {classOf<MediatorClass>, typeKey<As>(),
                           [](EventSource& view) -> void* { return static_cast<As*>(static_cast<View*>(&view)); }});
    }

    bool hasMediator(EventSource& view) const { return find(view) != nullptr; }

    void entering(EventSource& view) override;
    void entered(EventSource& view) override;
    void disposing(EventSource& view) override;
    void left(EventSource& view) override;

private:
    struct Row {
        ClassOf<Mediator> mediator;
        TypeKey viewType;
        void* (*view)(EventSource&);
    };
    struct Tables;
    void map(const std::type_info& view, const Row& row);
    Ref<Mediator> find(EventSource& view) const;

    Injector& _injector;
    std::unique_ptr<Tables> _tables;
};

}  // namespace korvadia
