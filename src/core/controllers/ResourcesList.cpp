/*
 * Builds the lists of files that loading asks for, with the asset names and versions that belong
 * to them. The lists are put together from name tables and from guiPack() and skeletalSet(), which
 * look among the shipped files for further sheets. Versions are filled in as a list is built, so
 * updateVersions() has to run earlier for its versions to appear; lists handed out before keep
 * what they had. getNeedScale() stands apart and is asked for each new file when a batch loads.
 */
#include "core/controllers/ResourcesList.h"

#include "core/buildSettings/BuildFlags.h"
#include "global/Season.h"
#include "global/logs/Log.h"
#include "global/mobile/Mobile.h"
#include "platform/base/Run.h"
#include "platform/base/Text.h"
#include "platform/runtime/Files.h"
#include "platform/runtime/Runtime.h"

#include <algorithm>
#include <map>

namespace quenbrook {

namespace {

using Entries = std::vector<ResourceEntry>;

// File names under sound/sfx without their extension. sounds() uses them letter for letter, so
// correcting a spelling here would ask for another file.
constexpr const char* soundNames[] = {"pokupka_v_banke",
                                      "pokupka_v_magaze",
                                      "Click_close",
                                      "Click_open",
                                      "Open_lvl_window",
                                      "Close_lvl_window",
                                      "Click_list",
                                      "Fishka_move",
                                      "Fishka_wrong_move",
                                      "Click_fishka",
                                      "Perehod_close",
                                      "Perehod_open",
                                      "Fishka_match",
                                      "Goals_window_in",
                                      "Goals_window_out",
                                      "Sgoranie_tailov_zemli",
                                      "bomb_linear",
                                      "bomb_rad",
                                      "bomb_crest",
                                      "lightning",
                                      "nechto",
                                      "hammer_take",
                                      "hammer_take_loop",
                                      "hammer_use",
                                      "activ_boost_vzryvchatka",
                                      "vybor_boosta_vzryvchatka",
                                      "boost_vzryvchatka_loop",
                                      "boost_vzryvchatka_vybor_linii",
                                      "dobavlenie_boosta",
                                      "plus_5_moves",
                                      "color_bomb_in",
                                      "obemnaia_bomba_in",
                                      "boost_magnit_take",
                                      "boost_magnit_podsvechivanie",
                                      "boost_magnit_vybor_loop",
                                      "boost_magnit_activ",
                                      "boost_fenics_take",
                                      "boost_fenics_idle_loop",
                                      "boost_fenics_activ",
                                      "bottom_fishka",
                                      "blocking_tile",
                                      "perchatka_mima_vybor",
                                      "perchatka_mima_loop",
                                      "perchatka_mima_grab",
                                      "perchatka_mima_drop",
                                      "boost_kub_molnii_vybor",
                                      "boost_kub_molnii_active",
                                      "boost_sweetok_vybor",
                                      "boost_sweetok_activate",
                                      "bonus_magic_end_lvl_1",
                                      "bonus_magic_end_lvl_2",
                                      "bonus_magic_end_lvl_3",
                                      "quest_complite",
                                      "chest_open",
                                      "end_level_plashka_fireworks",
                                      "energy_up",
                                      "gift_landing",
                                      "map_open",
                                      "close_common_window",
                                      "open_common_window",
                                      "move_lost",
                                      "artefacts_spark",
                                      "reward_window",
                                      "spark_collection"};
// Each of these sets lies in a folder of its own name, which is why all() passes the name twice.
constexpr const char* mainSets[] = {"game_anim_last", "map_anims", "window_anims", "phenoms"};
constexpr const char* musicNames[] = {"map_music", "st_loose_music", "st_lvl_music", "st_win_music"};

// Half as sharp where memory is short.
constexpr std::string_view LOW[] = {"game_anim_last_texture", "hud_new_0", "hud_second_0"};

// Version by url. Entries whose url is not in here keep the version they were made with.
PerRun<std::map<std::string, std::string>> versionsDict;

void append(Entries& entries, const Entries& more)
{
    entries.insert(entries.end(), more.begin(), more.end());
}

bool isShipped(const std::string& url)
{
    // Looks only among the application's own files, so a further sheet that is not shipped with
    // the build is not listed.
    return Runtime::current().files().application().exists("swf/" + url);
}

// Art that doesn't fit on one sheet goes on on the next.
Entries guiPack(const std::string& name)
{
    std::string path = name + "/" + name + "_";
    // For "hud_new" this gives "hud_new/hud_new_0.png" under the name "hud_new_0", its
    // description, and "hud_new/hud_new_symbols". ResourceLoader knows the last by its "_symbols"
    // ending and registers its records.
    Entries entries = {{path + "0.png", name + "_0"}, {path + "0.xml"}, {path + "symbols"}};
    // The first missing number ends the search, so a gap hides the sheets after it. Sheet 0 is
    // listed without a check.
    for (int i = 1; isShipped(path + std::to_string(i) + ".xml"); ++i) {
        std::string number = std::to_string(i);
        append(entries, {{path + number + ".png", name + "_" + number}, {path + number + ".xml"}});
    }
    return entries;
}

}

Entries ResourcesList::preloaderList()
{
    Entries entries = {{"fonts/Taha-Bold.png"},
                       {"fonts/Taha-Bold.fnt"},
                       {"fonts/stroke_digits.png"},
                       {"fonts/stroke_digits.fnt"}};
    append(entries, skeletalSet("anims/preloader_anim", "preloader_anim"));
    // Only sheet 0 is listed here; unlike in guiPack(), no further sheets are looked for.
    append(entries, {{"preloader/preloader_0.png"},
                     {"preloader/preloader_0.xml"},
                     {"preloader/preloader_symbols"},
                     {"img/preloader_back.jpg"}});
    return applyVersions(entries);
}

Entries ResourcesList::all()
{
    Entries entries;
    for (const char* set : mainSets)
        append(entries, skeletalSet(set, set));
    append(entries, guiPack("hud_new"));
    append(entries, guiPack("hud_second"));
    for (const char* name : musicNames)
        entries.push_back({"sound/music/" + std::string(name) + ".mp3"});
    // The New Year set shares the folder of "window_anims", so it cannot go through the loop over
    // mainSets.
    if (Season::isNewYear())
        append(entries, skeletalSet("window_anims", "ny_anims"));
    return applyVersions(entries);
}

std::vector<std::string> ResourcesList::anims()
{
    // The same sets as in all(), in another order and under the same New Year condition. A set
    // added to one list belongs in the other too: the loader finds skeletal data by these names
    // and logs an error when it is absent.
    std::vector<std::string> sets = {"game_anim_last", "map_anims", "phenoms", "window_anims"};
    if (Season::isNewYear())
        sets.push_back("ny_anims");
    return sets;
}

Entries ResourcesList::sounds()
{
    Entries entries;
    for (const char* name : soundNames)
        entries.push_back({"sound/sfx/" + std::string(name) + ".mp3"});
    return applyVersions(entries);
}

Entries ResourcesList::skeletalSet(const std::string& folder, const std::string& name)
{
    std::string path = folder + "/" + name;
    // The picture and its description share a name, such as "map_anims_texture", and the skeletal
    // data has the plain "map_anims". ResourceLoader::addAtlas() builds the texture name from the
    // set's name in the same way, so the suffix must stay alike in both places.
    Entries entries = {{path + "_tex.png", name + "_texture"},
                       {path + "_tex.json", name + "_texture"},
                       {path + "_ske.amf", name}};
    // Sheet 1 is the file "_tex_1" under the name "map_anims_texture_1", matching the numbers that
    // addAtlas() counts through. Only the description is looked for; the picture is taken to come
    // with it.
    for (int i = 1; isShipped(path + "_tex_" + std::to_string(i) + ".json"); ++i) {
        std::string number = "_" + std::to_string(i);
        append(entries, {{path + "_tex" + number + ".png", name + "_texture" + number},
                         {path + "_tex" + number + ".json", name + "_texture" + number}});
    }
    return entries;
}

void ResourcesList::updateVersions(const std::string& versions)
{
    log("versions = " + versions);
    // An empty text keeps the versions known so far, while any other replaces them all.
    if (versions.empty())
        return;
    versionsDict->clear();
    // From "img/a.jpg?tm=12|img/b.jpg" the first piece gives "img/a.jpg" the version "12"; the
    // second has no version and is skipped. The part before the mark must equal an entry's url to
    // have an effect.
    for (const std::string& piece : split(versions, "|"))
        if (std::vector<std::string> parts = split(piece, "?tm="); parts.size() > 1)
            (*versionsDict)[parts[0]] = parts[1];
}

Entries ResourcesList::applyVersions(Entries entries)
{
    // Works on its own copy of the list, so the caller's entries change only if the result is
    // assigned back.
    for (ResourceEntry& entry : entries)
        if (auto found = versionsDict->find(entry.url); found != versionsDict->end())
            entry.version = found->second;
    return entries;
}

double ResourcesList::getNeedScale(const std::string& resourceName)
{
    // The device is asked last, so builds that are not mobile never reach that call. Names are
    // compared, not urls: "hud_new_0" matches because guiPack() gives the picture that name.
    if (!BUILD_MOBILE || !std::ranges::count(LOW, resourceName) || !Mobile::getDeviceInfo()->isLowMemory())
        return 1;
    log("load " + resourceName + " in low quality");
    return 0.5;
}

}
