/*
 * Draws the current display anew, reads the pixels back and writes them as a PNG, replacing an
 * older picture of the same name. Without a renderer it throws before anything is written.
 */
#include "tests/kit/Screenshot.h"

#include "platform/data/PictureEncoder.h"
#include "platform/display/Display.h"
#include "platform/display/Renderer.h"

#include <filesystem>
#include <fstream>
#include <stdexcept>

namespace quenbrook {

void saveScreenshot(const std::string& name)
{
    Renderer* renderer = Renderer::current();
    if (!renderer)
        throw std::logic_error("there is no window to take a picture of");
    Display::current().drawNow();
    const Pixels pixels = renderer->readPixels();
    const Bytes png = PictureEncoder::png(pixels.width, pixels.height, pixels.rgba);
    // The path is relative to the working directory. A name may hold folders: "shop/full" becomes
    // build/scenes/shop/full.png, and the missing folders are made.
    const std::filesystem::path file = "build/scenes/" + name + ".png";
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary)
        .write(reinterpret_cast<const char*>(png.data()), std::streamsize(png.size()));
}

}
