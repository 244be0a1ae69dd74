#!/usr/bin/env bash
# Installs what is missing, builds with sanitisers and runs all tests without a display server.
set -eu
cd "$(dirname "$0")"
tools/setup.sh
cmake --preset debug >/dev/null
cmake --build --preset debug
ctest --preset debug -j"$(nproc)" "$@" || {
    code=$?
    # Which cases failed, and how, below all that they printed.
    echo "Failed:"
    grep -aE -A8 '^\[  FAILED  \]|: Failure$|ERROR: AddressSanitizer|runtime error:' \
        build/debug/Testing/Temporary/LastTest.log | cut -c1-300 | tail -150 || true
    exit "$code"
}
