#include "resources/Resources.h"

#include "global/logs/Log.h"
#include "platform/data/Amf3.h"
#include "platform/data/Zip.h"
#include "platform/display/AssetManager.h"
#include "platform/display/AtlasDescription.h"
#include "platform/display/PictureDecoder.h"
#include "platform/skeleton/ArmatureFactory.h"

#include <memory>

namespace quenbrook {

namespace {

using Files = std::map<std::string, Bytes>;

// Calls once, when the last of several steps is over.
Callback<> afterAll(size_t steps, const Callback<>& onDone)
{
    auto left = std::make_shared<size_t>(steps);
    return Callback([left, onDone] {
        if (--*left == 0)
            onDone();
    });
}

void registerSymbols(const Bytes& file)
{
    AssetManager& assets = Resources::getAssetManager();
    for (const auto& [index, record] : Amf3::decode(file).value_or(Value()).entries())
        for (const char* key : {"className", "libraryName"})
            if (std::string name = record[key].text().value_or("");
                !name.empty() && !assets.getObject(name).isPresent())
                assets.addObject(name, record);
}

void addAtlas(const std::string& name, Picture& picture, const Bytes& description)
{
    auto read = AtlasDescription::read(XmlElement::parse(textOf(description)));
    if (!read)
        return log("[ERROR] No atlas: " + name);
    Ref<Texture> sheet = Texture::fromPixels(std::move(picture.pixels), picture.scale);
    Resources::getAssetManager().addTextureAtlas(name, make<TextureAtlas>(sheet, *read));
}

// Its sheets are numbered from 0 without a gap.
void parseGuiPack(std::shared_ptr<Files> files, const std::string& name, const Callback<>& onDone)
{
    registerSymbols(files->at("symbols"));
    std::vector<std::string> sheets;
    while (files->contains("atlases/" + name + "_" + std::to_string(sheets.size()) + ".png"))
        sheets.push_back(name + "_" + std::to_string(sheets.size()));
    if (sheets.empty())
        return onDone();
    Callback<> sheetDone = afterAll(sheets.size(), onDone);
    for (const std::string& sheet : sheets) {
        auto add = [files, sheet, sheetDone](std::optional<Picture>& picture) {
            if (picture)
                addAtlas(sheet, *picture, (*files)["atlases/" + sheet + ".xml"]);
            sheetDone();
        };
        PictureDecoder::decodeLater((*files)["atlases/" + sheet + ".png"], Callback(add));
    }
}

}

void Resources::parseAll(const Callback<>& onComplete)
{
    std::vector<std::string> names = getAssetManager().getByteArrayNames();
    log("filenames length " + std::to_string(names.size()));
    if (names.empty())
        return onComplete();
    Callback<> packDone = afterAll(names.size(), onComplete);
    for (size_t i = 0; i < names.size(); ++i) {
        log("filename[" + std::to_string(i) + "] = " + names[i]);
        parseResource(getAssetManager().getByteArray(names[i]).bytes(), names[i], packDone);
    }
}

void Resources::parseResource(const Bytes& bytes, const std::string& name, const Callback<>& onDone)
{
    if (name.find("_anim") != std::string::npos) {
        getFactory().parse(Amf3::decode(bytes).value_or(Value()));
        return onDone();
    }
    std::optional<Files> files = Zip::read(bytes);
    if (!files || !files->contains("symbols"))
        return onDone();
    parseGuiPack(std::make_shared<Files>(std::move(*files)), name, onDone);
}

}
