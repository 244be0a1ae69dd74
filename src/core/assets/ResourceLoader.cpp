#include "core/assets/ResourceLoader.h"

namespace quenbrook {

ResourceLoader::ResourceLoader(std::vector<ResourceEntry> parts, ResourceLoaderOptions options)
    : parts(std::move(parts)), options(std::move(options))
{
}

}
