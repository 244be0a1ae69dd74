/*
 * Packs a source folder of art into the files that the game loads, as a command-line program. It
 * finds the folders first, then makes a job for each of them, one for the fonts and two for plain
 * copies. The jobs run on several threads that share a single Packing. Only when they have all
 * ended without a fault are leftovers removed and the meta written, back on the main thread. The
 * exit code is 0 on success, 1 after a fault and 2 for a wrong number of arguments.
 */
#include "art/tool/Font.h"
#include "art/tool/Packing.h"
#include "art/tool/Sources.h"

#include <atomic>
#include <cstdio>
#include <functional>
#include <mutex>
#include <thread>

using namespace quenbrook::art;
namespace fs = std::filesystem;

namespace {

// Latin, Cyrillic, digits, currencies and what texts are set with.
std::u32string allLetters()
{
    std::u32string letters;
    auto addRange = [&](char32_t from, char32_t to) {
        for (char32_t code = from; code <= to; ++code)
            letters += code;
    };
    addRange(0x20, 0x7E);
    addRange(0xA0, 0x131);
    addRange(0x134, 0x148);
    addRange(0x14A, 0x17E);
    addRange(0x401, 0x40C);
    addRange(0x40E, 0x45F);
    // The zero is added as a character of its own, because a literal joined to a string ends at
    // its first zero.
    return letters +
           U"ҐґȘșȚț–—‘’‚“”„†•…‰‹›€₴₪฿₩₫₹₺₱₡₲₽№™"
           U"−"
           U"≤"
           U"≥"
           U"∞"
           // What stands for letters that aren't here.
           + U'\0';
}

// Greek and Vietnamese, in which players write although the game doesn't.
std::u32string lettersOfPlayers()
{
    std::u32string letters = U"ƠơƯư";
    // Of the codes left out, 0x387 is a punctuation mark and the other three are unassigned in
    // Unicode.
    for (char32_t code = 0x386; code <= 0x3CE; ++code)
        if (code != 0x387 && code != 0x38B && code != 0x38D && code != 0x3A2)
            letters += code;
    for (char32_t code = 0x1EA0; code <= 0x1EF9; ++code)
        letters += code;
    return letters;
}

void packFonts(Packing& packing, const fs::path& drawn)
{
    const fs::path heading = findFont("Cantarell", "Extra Bold"), digits = findFont("Cherry Bomb", "Regular");
    const std::u32string letters = allLetters(), words = letters + lettersOfPlayers();
    // words begins with letters, so this one hash covers the letters of both fonts.
    const std::string settings = FONT_VERSION + std::to_string(std::hash<std::u32string>()(words));
    packing.ifChanged(drawn, settings, [&] {
        const fs::path output = packing.outputOf(drawn);
        packFont({"Taha-Bold", {heading}, words, drawn}, output);
        packFont({"stroke_digits", {digits, heading}, letters, drawn}, output);
        return Packing::Files{output / "Taha-Bold.png", output / "Taha-Bold.fnt",
                              output / "stroke_digits.png", output / "stroke_digits.fnt"};
    });
}

// Runs all jobs on all cores; the first fault of each is told, and any makes the whole fail.
bool runAll(const std::vector<std::function<void()>>& jobs)
{
    std::atomic<size_t> next = 0;
    std::atomic<bool> isWell = true;
    std::mutex printing;
    std::vector<std::thread> workers;
    // hardware_concurrency may give 0 when the number of cores is unknown; one worker must still
    // run.
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) {
        workers.emplace_back([&] {
            // next++ is atomic, so no two workers get the same job, and each stops at its first
            // number past the end.
            for (size_t job; (job = next++) < jobs.size();) {
                try {
                    jobs[job]();
                } catch (const std::exception& fault) {
                    // An exception that left the thread would end the program. It stops here
                    // instead, and the worker goes on with the next job.
                    std::lock_guard lock(printing);
                    std::fprintf(stderr, "%s\n", fault.what());
                    isWell = false;
                }
            }
        });
    }
    for (std::thread& worker : workers)
        worker.join();
    return isWell;
}

}

int main(int count, char** arguments)
{
    if (count != 3) {
        std::fprintf(
            stderr,
            "usage: artpack SOURCE TARGET\nPacks the art below SOURCE into the files that the game loads.\n");
        return 2;
    }
    try {
        const fs::path source = arguments[1], target = arguments[2];
        const Folders folders = findFolders(source);
        findSymbols(folders.layouts);
        findAnimations(folders.animations);
        Packing packing(source, target);

        std::vector<std::function<void()>> jobs;
        // The folder is copied into the job because the loop's variable is gone when the job runs.
        // packing may be a reference, since runAll joins its threads before it returns.
        for (const fs::path& folder : folders.animations)
            jobs.push_back([&, folder] { packing.packAnimations(folder); });
        for (const fs::path& folder : folders.layouts)
            jobs.push_back([&, folder] { packing.packLayouts(folder); });
        jobs.push_back([&] { packFonts(packing, source / "fonts"); });
        for (const fs::path& folder : folders.pictures)
            jobs.push_back([&, folder] { packing.packPictures(folder); });
        jobs.push_back([&] { packing.copy("particles", ".pex"); });
        jobs.push_back([&] { packing.copy("sound", ".mp3"); });
        if (!runAll(jobs))
            return 1;
        packing.removeLeftovers();
        packing.writeMeta();
        return 0;
    } catch (const std::exception& fault) {
        std::fprintf(stderr, "%s\n", fault.what());
        return 1;
    }
}
