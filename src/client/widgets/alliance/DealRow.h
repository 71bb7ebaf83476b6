#pragma once

#include "core/Text.h"
#include "widgets/towns/PlaceRow.h"

namespace korvadia {

// A relation between the player's side and another: a pact, a feud, an invitation or an application.
struct DealVo : Counted {
    DealVo(Ref<Counted> record, int id, int otherId, std::string otherName, int since)
        : record(std::move(record)),
          id(id),
          otherId(otherId),
          otherName(inOneLine(std::move(otherName))),
          since(since) {}
    bool isSameAs(const DealVo& other) const { return id == other.id && isOffer == other.isOffer; }

    Ref<Counted> record;  // the model's own record
    int id, otherId;
    std::string otherName;
    int since;             // in seconds; 0: unknown
    bool isOffer = false;  // the player's side has to answer it
    bool canSettle = true;
};

// Two buttons: one accepts an offer, the other refuses it, or withdraws or ends what the player's side has begun.
class DealButtons : public LayoutGroup {
public:
    static constexpr EventId<> ACCEPT{"acceptDeal"}, END{"endDeal"};

    DealButtons();

    void set_isOffer(bool isOffer) { setShown(*_accept, isOffer); }

private:
    KorvaButton* addButton(const char* name, const std::string& look, EventId<> event);

    KorvaButton* _accept;
};

// The other side's name, and the date. A tap on it leads to the other side.
class DealRow : public PlaceRow<DealVo> {
public:
    static constexpr EventId<Ref<DealVo>> ACCEPTED{"dealAccepted"}, ENDED{"dealEnded"};  // bubble

    DealRow();

protected:
    void show(const DealVo& deal) override;

private:
    Label* _date = _figures->add<Label>("", "BEIGE_TEXT");
    DealButtons* _buttons = _body->add<DealButtons>();
};

}  // namespace korvadia
