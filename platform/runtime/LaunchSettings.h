#pragma once

#include "platform/runtime/Facts.h"

namespace quenbrook {

// The facts with what the person who starts the program says otherwise, by weight: `--name=value` on the
// command line, QUENBROOK_NAME in the environment, `name = value` lines of the file that `settings` names,
// else of "settings.txt" in the storage folder. Unknown names are logged;
// on the command line they are an error.
Facts applyLaunchSettings(Facts facts, const std::vector<std::string>& commandLine);

// A line for each option.
std::string launchHelp();

}
