#pragma once

#include <pugixml.hpp>

namespace quenbrook::art {

// What can't be seen in a drawing but goes wrong in the game: misspelt attributes, names that code can't
// reach, animations that don't exist. The first fault ends the check.
void checkLayout(pugi::xml_node root);
void checkArmature(pugi::xml_node root);

}
