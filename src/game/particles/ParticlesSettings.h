#pragma once

#include "platform/data/Xml.h"

#include <map>
#include <string>

namespace quenbrook {

class AssetManager;

// The configurations of all emitters. They ship with the application and are never downloaded.
class ParticlesSettings {
public:
    static const std::map<std::string, XmlElement>& ALL();
    // From then on `$particle` builds them.
    static void addTo(AssetManager& assets);
};

}
