#pragma once

#include "art/tool/Drawing.h"
#include "art/tool/Fault.h"

#include <functional>
#include <vector>

namespace quenbrook::art {

// Files with an ending below a folder, in order; folders named "make" hold tools.
std::vector<std::filesystem::path> filesBelow(const std::filesystem::path& folder,
                                              const std::string& extension);

// Adds the file's name to whatever fault the work raises.
template <typename Work>
void inFile(const std::filesystem::path& file, Work work)
{
    try {
        work();
    } catch (const Fault& fault) {
        throw Fault(file.string() + ": " + fault.what());
    } catch (const std::exception& error) {
        throw Fault(file.string() + ": " + error.what());
    }
}

// Runs the work for each file on all cores. Faults are left for the run that counts.
void aheadOnAllCores(const std::vector<std::filesystem::path>& files,
                     const std::function<void(const std::filesystem::path&)>& work);

// All symbols and animations of all packs, by name. Names are unique among each.
void findSymbols(const std::vector<std::filesystem::path>& packs);
void findAnimations(const std::vector<std::filesystem::path>& packs);
const Drawing& findSymbol(const std::string& name);
// Empty when there is none.
std::filesystem::path fileOfSymbol(const std::string& name);
// The name of the pack in which a symbol lies.
std::string packOf(const std::string& symbol);
bool isAnimation(const std::string& name);

}
