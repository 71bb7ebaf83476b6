/*
 * Passes each toast text that an AmountFooter raises on to the toast signal, so that the footer
 * itself needs no knowledge of that signal.
 */
#include "messages/ToastNotificationSignal.h"
#include "widgets/amounts/AmountFooter.h"

namespace korvadia {

class AmountFooterMediator : public Mediator {
public:
    void onRegister() override {
        _view->on(AmountFooter::SHOW_TOAST, this, [this](const std::string& text) { _toast->dispatch(text, true); });
    }

private:
    Inject<AmountFooter> _view;
    Inject<ToastNotificationSignal> _toast;
};

void wireAmountFooter(Wiring& wiring) { wiring.mediator<AmountFooter, AmountFooterMediator>(); }

}  // namespace korvadia
