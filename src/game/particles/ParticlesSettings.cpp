#include "game/particles/ParticlesSettings.h"

#include "otherutils/Utils.h"
#include "platform/base/Run.h"
#include "platform/display/AssetManager.h"
#include "resources/MissingArt.h"

namespace quenbrook {

namespace {

constexpr const char* NAMES[] = {
    "particle_Star_expl",
    "particle_Star_bust_R",
    "particle_Star_bust_L",
    "particle_Pen",
    "particle_bust_turns",
    "particle_fp",
    "particle_sboom",
    "particle_sb",
    "particle_stars_lv",
    "particle_Star_t",
    "particle_wt",
    "particle_wti",
    "particle_fouer",
    "particle_fontanit",
    "particle_fontan",
    "particle_waters",
    "particle_jackpot",
    "particle_stars_ligh",
    "particle_little_stars",
    "particle_exp_blue_c_r",
    "particle_exp_blue_c_l",
    "particle_mtc3_b",
    "particle_mtc3_g",
    "particle_mtc3_p",
    "particle_mtc3_r",
    "particle_mtc3_v",
    "particle_mtc3_y",
    "particle_exp_pink_c_l",
    "particle_exp_pink_c_r",
    "particle_exp_purple_c_l",
    "particle_exp_purple_c_r",
    "particle_exp_red_c_l",
    "particle_exp_red_c_r",
    "particle_exp_yellow_c_l",
    "particle_exp_yellow_c_r",
    "particle_little_stars_pink",
    "particle_little_stars_pur",
    "particle_little_stars_r",
    "particle_little_stars_y",
    "particle_exp_green_c_l",
    "particle_exp_green_c_r",
    "particle_little_stars_g",
    "particle_t3_bg_l",
    "particle_t3_bg_r",
    "particle_wnd_firework1",
    "particle_wnd_firework2",
    "particle_pvp_b",
    "particle_pvp_o",
    "particle_pvp_r",
    "particle_pvp_w",
    "particle_pvp_y",
};

std::map<std::string, XmlElement> readAll()
{
    std::map<std::string, XmlElement> all;
    for (const char* name : NAMES) {
        if (std::optional<std::string> text =
                Utils::readFileUTF("swf/particles/" + std::string(name) + ".pex"))
            all.emplace(name, XmlElement::parse(*text));
        else
            MissingArt::report("Emitter \"" + std::string(name) + "\" doesn't ship");
    }
    return all;
}

const PerRun<std::map<std::string, XmlElement>> configurations(readAll);

}

const std::map<std::string, XmlElement>& ParticlesSettings::ALL()
{
    return *configurations;
}

void ParticlesSettings::addTo(AssetManager& assets)
{
    for (const auto& [name, document] : ALL())
        assets.addXml(name, document);
}

}
