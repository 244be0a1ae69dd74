#!/usr/bin/env bash
# Installs what is missing, builds and starts the game.
set -eu
cd "$(dirname "$0")"
tools/setup.sh
cmake --preset release >/dev/null
cmake --build --preset release --target quenbrook art
exec build/release/src/quenbrook "$@"
