#pragma once

#include "platform/display/GraphicsSurface.h"
#include "platform/display/Texture.h"

namespace quenbrook {

// A picture in the graphics processor's memory, made there on first use and again after the context was
// lost. Without a window it only knows its size.
class TextureSheet : public Counted {
public:
    TextureSheet(Pixels pixels, Point size, std::function<Pixels()> again);
    // To be drawn into; empty at first and after a loss.
    TextureSheet(int pixelWidth, int pixelHeight, Point size);

    int pixelWidth() const { return columns; }
    int pixelHeight() const { return rows; }
    // In design units.
    Point size() const { return units; }

    // Names in the present context; 0 when there is none.
    uint32_t handle()
    {
        bool isThere = textureName != 0 && contextNumber == GraphicsSurface::usable();
        return isThere ? textureName : provide();
    }
    uint32_t framebuffer();

    // Brings some more rows there, for loaders that spread a large picture over turns. True once nothing is
    // left; whoever draws it earlier brings the rest at once.
    bool uploadPart();

protected:
    ~TextureSheet() override;

private:
    uint32_t provide();
    void beginUpload();

    Pixels pixels;
    std::function<Pixels()> again;
    bool keepsPixels = false;
    int columns;
    int rows;
    Point units;
    // Set once all rows are there.
    uint32_t textureName = 0;
    uint32_t unfinishedName = 0;
    int uploadedRows = 0;
    uint32_t framebufferName = 0;
    int contextNumber = 0;
};

}
