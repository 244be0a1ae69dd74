/*
 * Reads one adventure from its record and decides where it may be shown. Languages work as a list
 * of those allowed, networks as a list of those excluded, so a missing field restricts nothing in
 * either case.
 */
#include "staticData/adventuresData/AdventureData.h"

#include "core/buildSettings/BuildFlags.h"
#include "otherutils/Utils.h"
#include "platform/base/Text.h"

namespace quenbrook {

AdventureData::AdventureData(const Value& record)
    : id(record["id"].toInt()),
      name(record["name"].toText()),
      level(record["level"].toInt()),
      prizeItemId(record["item_icon"].toInt()),
      monsterGroup(record["mnstrs"].toInt()),
      dropId(record["rwrd"].toInt()),
      startQuestId(record["start_quest"].toInt()),
      collectionId(record["coll"].toInt()),
      newMark(record["new"].toInt() != 0),
      mapId(record["mapid"].toInt()),
      iconName(record["adventure_icon"].toText()),
      stime(record["stime"].toUint()),
      etime(record["etime"].toUint()),
      nextId(record["next_id"].toInt())
{
    // Left unset without the field, which is different from a list that is there and lacks a
    // language.
    if (Value codes = record["lang"]; codes.isPresent())
        languages = split(codes.toText(), ",");
    if (Value networks = record["skip_socnet"]; networks.isPresent())
        skippedNetworks = split(networks.toText(), ",");
    for (const Value& item : record["item"].values())
        items.push_back(item.toInt());
}

// With "de,fr" in the record, "fr" passes and "en" doesn't; without the field both pass.
bool AdventureData::isAvailableForLang(const std::string& lang) const
{
    return !languages || Utils::contains(*languages, lang);
}

// The platform of the build counts as well as the network passed in. A list holding "and" hides
// the adventure in an Android build, whatever `network` is.
bool AdventureData::isAvailableSN(const std::string& network) const
{
    auto isSkipped = [this](const std::string& code) { return Utils::contains(skippedNetworks, code); };
    return !(BUILD_ANDROID && isSkipped("and")) && !(BUILD_IOS && isSkipped("ios")) && !isSkipped(network);
}

}
