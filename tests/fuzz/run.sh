#!/usr/bin/env bash
# Feeds broken input to the codecs until one fails. Needs clang.
# usage: tests/fuzz/run.sh [seconds] [work folder]
set -eu
cd "$(dirname "$0")/../.."
work=${2:-build/fuzz}
mkdir -p "$work/corpus"
clang++ -std=c++20 -O1 -g -fsanitize=fuzzer,address,undefined -fno-sanitize-recover=undefined -I. \
    tests/fuzz/codecs.cpp platform/base/{Value,ValueBoxes,Characters,Text}.cpp \
    platform/data/{Amf3Decoder,Amf3Encoder,Base64,Compression,Json,Xml}.cpp \
    -lpugixml -lutf8proc -lz -o "$work/codecs"
# Values that hold themselves but were replaced in the result are never freed, so leaks tell nothing here.
export ASAN_OPTIONS=detect_leaks=0:quarantine_size_mb=16
"$work/codecs" -detect_leaks=0 -max_total_time="${1:-60}" -max_len=4096 -rss_limit_mb=2048 \
    -malloc_limit_mb=256 -timeout=5 -artifact_prefix="$work/" "$work/corpus"
