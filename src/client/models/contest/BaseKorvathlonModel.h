#pragma once

#include "server/sync/ReadingModel.h"
#include "server/sync/UpdatableModel.h"

namespace korvadia {

// One record of the contest. The server tells when it changes, and it can be read anew.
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
    int _changes = 0;
    Signal<> _updateSignal;
    Signal<IForceReadable&> _readSuccessSignal, _readFailSignal;
};

}  // namespace korvadia
