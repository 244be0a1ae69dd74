#!/usr/bin/env bash
# Installs what is missing, builds with sanitisers and runs all tests without a display server.
set -eu
cd "$(dirname "$0")"
tools/setup.sh
cmake --preset debug >/dev/null
cmake --build --preset debug
ctest --preset debug -j"$(nproc)" "$@"
