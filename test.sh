#!/usr/bin/env bash
# Installs what is missing, builds with sanitisers and runs all tests without a display server.
# What content and layouts promise is checked first.
set -eu
cd "$(dirname "$0")"
tools/setup.sh
for check in content/check*.py; do
    python3 "$check"
done
python3 art/make/layout.py --check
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
