#!/usr/bin/env bash
# Feeds broken input to a program of this folder until it fails. Needs clang.
# usage: tests/fuzz/run.sh codecs|pictures [seconds] [work folder]
set -eu
cd "$(dirname "$0")/../.."
work=${3:-build/fuzz}
mkdir -p "$work/$1"
case $1 in
codecs) sources=(platform/data/{Amf3Decoder,Amf3Encoder,Base64,Compression,Json,Xml}.cpp) ;;
pictures) sources=(platform/display/PictureDecoder.cpp) ;;
esac
clang++ -std=c++20 -O1 -g -fsanitize=fuzzer,address,undefined -fno-sanitize-recover=undefined -I. \
    $(pkg-config --cflags SDL2_image) "tests/fuzz/$1.cpp" "${sources[@]}" platform/base/*.cpp \
    $(pkg-config --libs SDL2_image libutf8proc pugixml zlib) -o "$work/fuzz_$1"
# Values that hold themselves but were replaced in the result are never freed, so leaks tell nothing here.
export ASAN_OPTIONS=detect_leaks=0:quarantine_size_mb=16
"$work/fuzz_$1" -detect_leaks=0 -max_total_time="${2:-60}" -max_len=4096 -rss_limit_mb=2048 \
    -malloc_limit_mb=256 -timeout=5 -artifact_prefix="$work/" "$work/$1"
