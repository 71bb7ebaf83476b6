#pragma once

#include "core/Callable.h"
#include "messages/LinkHeaderVO.h"
#include "models/conquest/ConquestDataVo.h"
#include "server/sync/ReadingModel.h"

namespace korvadia {

class ConquestDataSignal;
class OlympusTemples;

// Loads one siege at a time, and publishes sieges.
class ConquestModel : public ReadingModel {
public:
    using Links = std::vector<Ref<LinkHeaderVO>>;
    using OnEnd =
        Callable<bool>;  // carries whether the request has succeeded; not called if a later request has replaced it

    void reset();

    void getAllData(int townId, OnEnd onEnd = {});
    void getSharedConquestByPublicId(const std::string& publicId, OnEnd onEnd = {});
    void publish(int commandId);
    void unpublish(int commandId);

    const Ref<ConquestDataVo>& get_lastConquestData() const { return _lastConquestData; }
    bool isPublished() const { return _lastConquestData && !_lastConquestData->publicId.empty(); }
    Links getSourceHeaderData() const;
    Links getTargetHeaderData() const;

    bool sharedConquest = false;  // the siege was opened by its public id
    Signal<> publishSignal, unPublishSignal;

private:
    void load(ApiRequest request, OnEnd onEnd);
    void onLoaded(Json result, OnEnd onEnd);
    void onPublished(Json result, int commandId);
    void onUnpublished(Json, int commandId);
    void onFailed(AError& error, OnEnd onEnd);
    void setPublicId(int commandId, std::string publicId);

    Ref<ConquestDataVo> _lastConquestData;

    Inject<ConquestDataSignal> _conquestDataSignal;
    Inject<OlympusTemples> _olympusTemples;
};

}  // namespace korvadia
