#pragma once

#include <string>

#include "server/sync/ReadingModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

// Base of the models that keep one record of the contest. The server reports when the record changes, and it can also
// be read again.
class BaseKorvathlonModel : public ReadingModel, public UpdatableModel, public IForceReadable {
public:
    void initialize(Json initialData) override;
    void update(Json record) override;
    void deleteModel(Json) override {}
    void reset() override;

    void read() override;
    Signal<IForceReadable&>& get_readSuccessSignal() override { return _readSuccessSignal; }
    Signal<IForceReadable&>& get_readFailSignal() override { return _readFailSignal; }
    Signal<>& get_updateSignal() { return _updateSignal; }

protected:
    BaseKorvathlonModel(std::string_view subject, std::string_view apiClass) : _subject(subject), _apiClass(apiClass) {}

    virtual void parseData(Json record) = 0;
    virtual Json recordIn(Json answer) const { return answer; }

private:
    void take(Json record);

    const std::string_view _subject, _apiClass;
    std::string _told;  // the record as the server wrote it: if it comes again, nothing has changed
    int _changes = 0;
    Signal<> _updateSignal;
    Signal<IForceReadable&> _readSuccessSignal, _readFailSignal;
};

}  // namespace korvadia
