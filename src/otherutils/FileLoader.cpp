#include "otherutils/FileLoader.h"

#include "utils/NotBuiltYet.h"

namespace quenbrook {

Promise<std::string> FileLoader::loadFile(const std::string&)
{
    notBuiltYet("FileLoader.loadFile");
    return Promise<std::string>::resolved();
}

std::string FileLoader::getExistPath(const std::string& location)
{
    notBuiltYet("FileLoader.getExistPath");
    return location;
}

}
