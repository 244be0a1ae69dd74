/*
 * Hands each fuzz input whole to the picture decoder and drops the result.
 */
#include "platform/display/PictureDecoder.h"

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size)
{
    quenbrook::PictureDecoder::decode({data, size});
    return 0;
}
