#pragma once

#include "platform/display/AssetFile.h"
#include "platform/display/AssetManager.h"
#include "platform/display/AtlasDescription.h"

namespace quenbrook {

// One run of the loading queue. Workers read and decode; what the loop itself
// has to do is spread over its turns, so that the screen keeps moving.
class AssetBatch : public Disposable {
public:
    AssetBatch(AssetManager& manager, std::vector<AssetRequest> requests, Callback<double> onProgress);

    void start();

private:
    struct Arrival {
        const AssetRequest* request;
        AssetFile file;
    };
    struct Upload {
        std::string name;
        Ref<TextureSheet> sheet;
        Ref<HitMask> mask;
    };
    struct AtlasPlan {
        std::string name;
        AtlasDescription description;
    };

    void advance();
    bool doOneThing();
    void sendFiles();
    void send(const AssetRequest& request);

    void take(const AssetRequest& request, AssetFile& file);
    void takePicture(const AssetRequest& request, AssetFile& file);
    void takeXml(const AssetRequest& request, const AssetFile& file);
    void takeJson(const AssetRequest& request, const AssetFile& file);
    void noteScale(const AssetRequest& request, const AtlasDescription& description);
    void uploadPart();
    void makeAtlas(const AtlasPlan& plan);

    AssetManager& manager;
    std::vector<AssetRequest> requests;
    Callback<double> onProgress;

    // Descriptions come first: they tell how many pixels a unit of their sheet
    // has.
    size_t descriptionCount = 0;
    size_t sent = 0;
    size_t finished = 0;
    std::deque<Arrival> arrivals;
    std::map<std::string, double> sheetScales;
    std::optional<Upload> upload;
    std::deque<AtlasPlan> atlases;
};

} // namespace quenbrook
