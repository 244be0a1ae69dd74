#include "art/tool/Sources.h"

#include <algorithm>
#include <atomic>
#include <memory>
#include <mutex>
#include <thread>

namespace quenbrook::art {

namespace {

namespace fs = std::filesystem;

struct Known {
    fs::path file;
    std::string pack;
    std::unique_ptr<Drawing> drawing;
    std::once_flag isRead;
};

std::map<std::string, Known>& symbols()
{
    static std::map<std::string, Known> all;
    return all;
}

std::map<std::string, fs::path>& animations()
{
    static std::map<std::string, fs::path> all;
    return all;
}

}

std::vector<fs::path> filesBelow(const fs::path& folder, const std::string& extension)
{
    std::vector<fs::path> files;
    for (auto entry = fs::recursive_directory_iterator(folder); entry != fs::recursive_directory_iterator();
         ++entry) {
        if (entry->is_directory() && entry->path().filename() == "make")
            entry.disable_recursion_pending();
        else if (entry->path().extension() == extension)
            files.push_back(entry->path());
    }
    std::sort(files.begin(), files.end());
    return files;
}

void aheadOnAllCores(const std::vector<fs::path>& files, const std::function<void(const fs::path&)>& work)
{
    std::atomic<size_t> next = 0;
    std::vector<std::thread> workers;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) {
        workers.emplace_back([&] {
            for (size_t file; (file = next++) < files.size();) {
                try {
                    work(files[file]);
                } catch (const std::exception&) {
                }
            }
        });
    }
    for (std::thread& worker : workers)
        worker.join();
}

void findSymbols(const std::vector<fs::path>& packs)
{
    symbols().clear();
    for (const fs::path& pack : packs) {
        for (const fs::path& file : filesBelow(pack, ".svg")) {
            if (file.parent_path().filename() == "particles")
                continue;
            Known& known = symbols()[file.stem()];
            if (!known.file.empty())
                throw Fault(file.string() + ": " + known.file.string() + " has the same name");
            known.file = file;
            known.pack = pack.filename();
        }
    }
}

void findAnimations(const std::vector<fs::path>& packs)
{
    animations().clear();
    for (const fs::path& pack : packs) {
        for (const fs::path& file : filesBelow(pack, ".svg")) {
            const auto [known, isNew] = animations().emplace(file.stem(), file);
            if (!isNew)
                throw Fault(file.string() + ": " + known->second.string() + " has the same name");
        }
    }
}

const Drawing& findSymbol(const std::string& name)
{
    auto found = symbols().find(name);
    if (found == symbols().end())
        throw Fault("there is no symbol \"" + name + "\"");
    Known& known = found->second;
    std::call_once(known.isRead, [&] { known.drawing = std::make_unique<Drawing>(known.file); });
    return *known.drawing;
}

fs::path fileOfSymbol(const std::string& name)
{
    auto found = symbols().find(name);
    return found == symbols().end() ? fs::path() : found->second.file;
}

std::string packOf(const std::string& symbol)
{
    return symbols().at(symbol).pack;
}

bool isAnimation(const std::string& name)
{
    return animations().contains(name);
}

}
