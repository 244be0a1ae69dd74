/*
 * Builds a DeviceInfo from the record that the extension gave or, when there is none, from fixed
 * texts and the runtime's system name.
 */
#include "mobile/ane/pushNotification/DeviceInfo.h"

#include "platform/base/Value.h"
#include "platform/runtime/Runtime.h"

namespace quenbrook {

DeviceInfo DeviceInfo::ofDefault()
{
    return {.brand = "Unknow Brand",
            .os = Runtime::current().facts().system,
            .osVersion = "1.0",
            .osVersionCode = -1,
            .model = "Unknow Model",
            .manufacturer = "Unknow Manufacturer"};
}

DeviceInfo DeviceInfo::ofDeviceObject(const Value& data)
{
    if (!data.isPresent())
        return ofDefault();
    // Fields missing from a present record become "", not the texts of ofDefault: a record with
    // only `brand` leaves `model` empty.
    auto text = [&data](const char* key) { return data[key].text().value_or(""); };
    return {.brand = text("brand"),
            .os = text("os"),
            .osVersion = text("osVersion"),
            .osVersionCode = data["osVersionCode"].toInt(),
            .model = text("model"),
            .manufacturer = text("manufacturer")};
}

}
