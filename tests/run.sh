#!/usr/bin/env bash
# Runs a test program. Rarely the leak checker itself crashes at the program's end, over the thread-local memory
# of a system library. That says nothing about the program, which then runs again.
output=$(mktemp)
trap 'rm -f "$output"' EXIT
for _ in 1 2 3; do
    "$@" 2>&1 | tee "$output"
    code=${PIPESTATUS[0]}
    grep -q "LeakSanitizer has encountered a fatal error" "$output" || break
done
exit "$code"
