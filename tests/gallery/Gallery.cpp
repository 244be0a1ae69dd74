/*
 * Draws sample pages of what the display code can do and writes each as a PNG file, with its draw
 * calls and quads printed. A page starts with begin(), is filled with labelled cells in a grid,
 * and ends with save(), which runs a turn of the loop and reads the pixels back. Nothing is
 * compared with expected pictures, so the files are there to be looked at. The pages share one
 * runtime, one display and the same art, and the overlay page has to come last.
 */
#include "tests/gallery/Gallery.h"

#include "platform/data/PictureEncoder.h"
#include "platform/data/Xml.h"
#include "platform/display/Canvas.h"
#include "platform/display/Filter.h"
#include "platform/display/Image.h"
#include "platform/display/MeshBatch.h"
#include "platform/display/Overlay.h"
#include "platform/display/RenderTexture.h"
#include "platform/display/Renderer.h"
#include "platform/display/Sprite3D.h"
#include "platform/display/TextField.h"
#include "platform/particles/ParticleSystem.h"

#include <cstdio>
#include <fstream>
#include <numbers>

namespace quenbrook {

namespace {

constexpr int COLUMNS = 5;
constexpr double CELL_WIDTH = 176;
constexpr double CELL_HEIGHT = 150;

Ref<Image> image(const Ref<Texture>& texture, Point place = {})
{
    auto made = make<Image>(texture);
    made->moveTo(place);
    return made;
}

Ref<TextField> text(const std::string& content, double size, int color, double width = 170,
                    double height = 60)
{
    TextFormat format;
    format.size = size;
    format.color = color;
    return make<TextField>(width, height, content, format);
}

}

Gallery::Gallery(Runtime& runtime, std::string folder)
    : runtime(runtime), folder(std::move(folder)), display(make<Display>(runtime))
{
    display->stage().setColor(0x2E4A62);
    // Started before the first page, as save() uses the renderer without asking whether there is
    // one.
    display->start();
}

void Gallery::drawAll()
{
    drawShapes();
    drawBlending();
    drawFilters();
    drawTexts();
    drawMotion();
    // Last because its additions to the overlay are not removed: begin() replaces only the page,
    // so they would cover any page drawn later.
    drawOverlay();
}

void Gallery::begin()
{
    // There is no page before the first call. Replacing the old one and resetting the count makes
    // the next page fill its grid from the top left again.
    if (page)
        page->removeFromParent(true);
    page = display->stage().addChild(make<Sprite>());
    shown = 0;
}

void Gallery::showIn(const std::string& name, DisplayObject& object)
{
    // Remainder and quotient are whole numbers before they are scaled. The seventh object has
    // shown = 6, so column 1 and row 1, and its corner is (14 + 176, 14 + 150) = (190, 164).
    Point corner{14 + shown % COLUMNS * CELL_WIDTH, 14 + shown / COLUMNS * CELL_HEIGHT};
    ++shown;
    auto cell = page->addChild(make<Sprite>());
    cell->moveTo(corner);
    // The object sits in a cell of its own, so a later moveTo() on it counts from the cell's
    // corner and leaves the label in place.
    cell->addChild(object);
    auto label = cell->addChild(text(name, 13, 0xFFFFFF, CELL_WIDTH - 10, 20));
    label->setY(CELL_HEIGHT - 30);
    label->editFormat([](TextFormat& format) { format.horizontalAlign = HorizontalAlign::Left; });
}

void Gallery::save(const std::string& name)
{
    // The turn must come before reading, as it draws what was added since the last one.
    runtime.loop().step();
    Renderer& renderer = *display->renderer();
    Pixels pixels = renderer.readPixels();
    Bytes file = PictureEncoder::png(pixels.width, pixels.height, pixels.rgba);
    std::string path = folder + "/" + name + ".png";
    // The folder has to exist already, since a file stream creates no folders. Binary mode keeps
    // line-end bytes in the PNG unchanged on Windows.
    std::ofstream(path, std::ios::binary).write(reinterpret_cast<const char*>(file.data()), std::ssize(file));
    std::printf("%s: %d draw calls, %zu quads\n", path.c_str(), renderer.lastFrame().drawCalls,
                renderer.lastFrame().quads);
}

void Gallery::drawShapes()
{
    begin();
    show("half transparent", make<Quad>(100, 70, 0xFFC83D))->setAlpha(0.5);
    show("image", image(art.gem(0x3DB2FF)));
    show("tinted", image(art.gem(0xFFFFFF)))->setColor(0x9DFF6A);

    auto turned = show("turned and skewed", image(art.view, {20, 0}));
    turned->setRotation(0.3);
    turned->setSkewX(0.3);

    auto large = show("sharp, enlarged", image(art.spark));
    large->setScale(5);
    large->setSmoothing(Smoothing::None);
    show("smooth, enlarged", image(art.spark))->setScale(5);

    auto cropped = show("cropped", image(art.view));
    // Corners count left to right, then top to bottom: corner 2 gets (0.25, 0.75). Together they
    // select the middle half of the picture in both directions.
    for (int corner = 0; corner < 4; ++corner)
        cropped->setTexCoords(corner, {corner % 2 ? 0.75 : 0.25, corner / 2 ? 0.75 : 0.25});

    auto panel = show("nine slices", image(art.panel));
    // The middle slice is 20 by 20 and starts 20 from the left and top. The sizes set next stretch
    // that slice and the edges, while the corners keep their size.
    panel->setScale9Grid(Rectangle{20, 20, 20, 20});
    panel->setWidth(160);
    panel->setHeight(100);

    auto tiles = show("tiles, cut at the end", image(art.tile));
    tiles->setTileGrid(Rectangle());
    tiles->setWidth(150);
    tiles->setHeight(80);

    auto canvas = show("canvas", make<Canvas>());
    canvas->beginFill(0xE6007A, 0.8);
    canvas->drawCircle(45, 45, 45);
    canvas->beginFill(0xFFE14D);
    canvas->drawQuadrilateral({90, 20}, {150, 5}, {165, 60}, {100, 90});

    auto batch = make<MeshBatch>();
    auto gem = image(art.gem(0xB04DFF));
    // Adds the same gem at half size along an ellipse around (60, 30). Twelve steps of 0.52 make
    // 6.24, just under a full turn; i = 3 lands near (60.5, 60), the lowest point.
    for (int i = 0; i < 12; ++i)
        batch->addMesh(*gem, {0.5, 0, 0, 0.5, 60 + 50 * std::cos(i * 0.52), 30 + 30 * std::sin(i * 0.52)});
    show("one image, 12 times", batch);

    auto card = show("turned card", make<Sprite3D>());
    card->addChild(image(art.view));
    card->addChild(image(art.gem(0xFF5A36), {28, 8}));
    // Pivot and position are both 60, so the card turns about the line x = 60 without being
    // shifted.
    card->setPivotX(60);
    card->setX(60);
    card->setRotationY(std::numbers::pi / 3);

    auto paper = RenderTexture::ofSize(150, 100);
    paper->clear(0xFFFFFF);
    paper->draw(*image(art.view));
    auto rubber = make<Canvas>();
    rubber->beginFill(0);
    rubber->drawCircle(60, 40, 25);
    // Erasing goes by the coverage of the circle, so its colour does not matter. It takes the
    // white ground away too, leaving a hole through to the stage.
    rubber->setBlendMode(BlendMode::Erase);
    paper->draw(*rubber);
    show("drawn and erased", image(paper));

    auto group = make<Sprite>();
    // This gem starts left of and above the group's origin, so a snapshot that began at (0, 0)
    // would cut it off.
    group->addChild(image(art.gem(0x3DB2FF), {-30, -10}));
    group->addChild(image(art.gem(0xFF5A36), {20, 20}));
    show("snapshot of a group", image(takeSnapshot(*group).texture));

    // A ring cut free in its sheet stands where it stood in its whole picture.
    Rectangle whole{-30, -20, 120, 80};
    // The offsets of -30 and -20 put the 60 by 40 part 30 right and 20 down in a box of 120 by 80.
    // The dark quad has the size of that box and makes a wrong place visible.
    auto trimmed = show("trimmed in its box", make<Sprite>());
    trimmed->addChild(make<Quad>(120, 80, 0x1D3040));
    trimmed->addChild(image(art.view->part({30, 20, 60, 40}, &whole)));
    save("shapes");
}

void Gallery::drawBlending()
{
    begin();
    // Only the gem gets the mode; the picture below it is drawn normally, so the gem blends with
    // the picture and, past its edge, with the stage.
    auto over = [&](BlendMode mode) {
        auto both = make<Sprite>();
        both->addChild(image(art.view));
        both->addChild(image(art.gem(0xFF8A3D), {28, 8}))->setBlendMode(mode);
        return both;
    };
    show("normal", over(BlendMode::Normal));
    show("add", over(BlendMode::Add));
    show("multiply", over(BlendMode::Multiply));
    show("none: covers all", over(BlendMode::None));
    show("a faded group", over(BlendMode::Normal))->setAlpha(0.5);

    auto own = make<Quad>(60, 40);
    // This mask has no parent, so its place counts in the picture's own space: it shows x 30 to 90
    // and y 20 to 60.
    own->moveTo({30, 20});
    show("mask in its own space", image(art.view))->setMask(own);

    auto wheel = show("turned mask beside it", make<Sprite>());
    auto ring = wheel->addChild(image(art.view));
    // Here the mask is a sibling of the picture, so its place and its turn of 45 degrees count in
    // the space of their shared parent.
    auto window = wheel->addChild(make<Quad>(70, 70));
    window->moveTo({60, -10});
    window->setRotation(std::numbers::pi / 4);
    ring->setMask(window);

    auto round = make<Canvas>();
    round->drawCircle(60, 40, 38);
    show("round mask", image(art.view))->setMask(round);

    auto list = show("masks in masks", make<Sprite>());
    // Each row has a slanted mask inside the list's mask of 90 by 90. The rows stand at y = -20,
    // 20, 60 and 100, so the first loses its top and the last lies wholly outside and must not
    // show.
    for (int i = 0; i < 4; ++i) {
        auto row = list->addChild(image(art.view, {0, i * 40.0 - 20}));
        auto rowMask = make<Quad>(110, 34);
        rowMask->setRotation(0.1);
        row->setMask(rowMask);
    }
    list->setMask(make<Quad>(90, 90));

    auto pieces = make<Sprite>();
    pieces->addChild(make<Quad>(40, 80));
    auto second = pieces->addChild(make<Quad>(60, 30));
    // The quads overlap from x 30 to 40 and y 25 to 55, where a mask that counted its parts twice
    // would go wrong.
    second->moveTo({30, 25});
    show("mask of two quads", image(art.view))->setMask(pieces);
    // A mask without width must hide the picture, not act as if there were no mask.
    show("empty mask: nothing", image(art.view))->setMask(make<Quad>(0, 50));
    save("blending");
}

void Gallery::drawFilters()
{
    begin();
    auto filtered = [&](const std::string& name, Ref<Filter> filter) {
        auto group = show(name, make<Sprite>());
        // Moved away from the cell's corner to leave room for blur and glow that reach past the
        // edges.
        group->moveTo({12, 12});
        group->addChild(image(art.view));
        group->addChild(image(art.gem(0xFF5A36), {70, 20}));
        group->setFilter(std::move(filter));
        return group;
    };
    // Without a filter, as the picture to hold the others against.
    filtered("plain", nullptr);
    auto grey = make<ColorMatrixFilter>();
    grey->adjustSaturation(-0.8);
    filtered("saturation -0.8", grey);
    auto bright = make<ColorMatrixFilter>();
    bright->adjustBrightness(0.1);
    filtered("brightness +0.1", bright);
    filtered("blur 2", make<BlurFilter>(2, 2));
    filtered("at half resolution", make<BlurFilter>(2, 2, 0.5));
    filtered("blur 8 across", make<BlurFilter>(8, 0));
    filtered("glow", make<GlowFilter>(0xFFE14D, 1, 4, 4, 2));
    filtered("blinking", make<GlowFilter>(0xFFFFFF, 1, 6, 6, 10));
    filtered("strong glow, faded", make<GlowFilter>(0x4DFFE1, 1, 8, 8, 4))->setAlpha(0.6);

    auto cached = make<ColorMatrixFilter>();
    cached->adjustSaturation(-1);
    auto house = filtered("kept, then turned", cached);
    cached->cache();
    // A turn in between lets the group be drawn once with the filter before it changes. The gem
    // removed afterwards tells a kept picture from a redrawn one: it still shows in the first and
    // is missing from the second.
    runtime.loop().step();
    house->setRotation(0.3);
    house->removeChildAt(1);

    auto masked = filtered("blurred, then masked", make<BlurFilter>(4, 4));
    // The blurred group should end in sharp edges at 100 by 60, which shows that the mask is
    // applied after the filter.
    masked->setMask(make<Quad>(100, 60));
    save("filters");
}

void Gallery::drawTexts()
{
    begin();
    // Returns the field so that callers can go on changing it, as the last two samples do.
    auto styled = [&](const std::string& name, auto edit) {
        auto field = show(name, text("Level 27", 34, 0xFFFFFF));
        field->editStyle(edit);
        return field;
    };
    show("plain", text("Level 27", 34, 0xFFE14D));
    styled("outline", [](TextStyle& style) { style.setOutline(0.1, 0x2A1238); });
    styled("glow", [](TextStyle& style) { style.setGlow(0.2, 0xFF3DAE); });
    styled("drop shadow", [](TextStyle& style) { style.setDropShadow(0.1, 0.06, 0.08, 0x000000, 0.7); });
    styled("soft", [](TextStyle& style) { style.softness = 0.4; });

    show("size 11", text("Small letters stay sharp: 0123456789 %", 11, 0xFFFFFF));
    auto large = show("scaled 3 times", text("Big", 20, 0xFFFFFF, 55, 30));
    // The box of 55 by 30 grows to 165 by 90, which still fits the cell above its label.
    large->setScale(3);
    large->editStyle([](TextStyle& style) { style.setOutline(0.1, 0x0B5C2A); });
    auto turned = show("turned", text("Turned", 30, 0xFFFFFF, 130, 40));
    turned->moveTo({20, 0});
    turned->setRotation(0.4);

    auto boxed = [&](const std::string& name, const std::string& content) {
        auto group = show(name, make<Sprite>());
        group->addChild(make<Quad>(160, 90, 0x1D3040));
        // Returns the text and not the group, so settings made by callers reach the field. The
        // dark quad has the field's size and shows where its box ends.
        return group->addChild(text(content, 22, 0xFFFFFF, 160, 90));
    };
    boxed("wraps", "The quick brown fox jumps over");
    boxed("shrinks", "The quick brown fox jumps over the lazy dog and runs")->setAutoScale(true);
    auto corner = boxed("bottom right", "Two\nlines");
    corner->editFormat([](TextFormat& format) {
        format.horizontalAlign = HorizontalAlign::Right;
        format.verticalAlign = VerticalAlign::Bottom;
    });
    boxed("markup", "Win <font color='#AFEBFF'>500</font><br><font size='32'>coins</font>")->setMarkup(true);
    auto cut = boxed("cut by a mask", "The quick brown fox jumps over");
    auto mask = make<Quad>(90, 60);
    mask->setRotation(0.2);
    cut->setMask(mask);
    auto crowded = styled("outlines lie below", [](TextStyle& style) { style.setOutline(0.18, 0x7A0000); });
    // The negative spacing pushes the letters into each other, so an outline drawn over its
    // neighbour's face would be seen.
    crowded->editFormat([](TextFormat& format) { format.letterSpacing = -4; });
    styled("faded", [](TextStyle& style) { style.setOutline(0.12, 0); })->setAlpha(0.5);
    save("texts");
}

void Gallery::drawMotion()
{
    begin();
    Ref<Armature> armature = art.hopper();
    for (int i = 0; i < 5; ++i) {
        auto place = show(i == 0 ? "armature, every 0.2 s" : "", make<Sprite>());
        // One armature serves all five cells, so each takes a picture of it before it moves on: at
        // 0, 0.2, 0.4, 0.6 and 0.8 seconds.
        auto picture = takeSnapshot(armature->display());
        // Adding the snapshot's corner puts the armature's origin at (60, 100) in each cell,
        // however far the pose reaches. Without it the poses would jump about.
        place->addChild(image(picture.texture, Point{60, 100} + picture.corner));
        armature->advanceTime(0.2);
    }

    auto settings = EmitterSettings::read(XmlElement::parse(R"(<particleEmitterConfig>
        <maxParticles value="120"/><particleLifeSpan value="0.8"/><particleLifespanVariance value="0.2"/>
        <speed value="90"/><speedVariance value="30"/><angle value="270"/><angleVariance value="40"/>
        <gravity x="0" y="120"/><startColor red="1" green="0.6" blue="0.1" alpha="1"/>
        <finishColor red="1" green="0" blue="0.3" alpha="0"/><startParticleSize value="18"/>
        <finishParticleSize value="6"/><emitterType value="0"/>
        <blendFuncSource value="770"/><blendFuncDestination value="1"/></particleEmitterConfig>)"));
    for (int i = 0; i < 5; ++i) {
        // Unlike the armature, each cell has a system of its own that runs from its start; only
        // the settings and the texture are shared.
        auto sparks = show(i == 0 ? "particles, every 0.2 s" : "", make<ParticleSystem>(settings, art.spark));
        sparks->moveTo({80, 110});
        sparks->start();
        // Runs 6, 18, 30, 42 and 54 steps of a sixtieth, so the cells stand at 0.1, 0.3, 0.5, 0.7
        // and 0.9 seconds. Small steps let particles be born and age as they would in a running
        // game.
        for (int step = 0; step < i * 12 + 6; ++step)
            sparks->advanceTime(1.0 / 60);
    }
    save("motion");
}

void Gallery::drawOverlay()
{
    begin();
    show("below the overlay", image(art.view));
    Overlay& overlay = Overlay::current();
    // As large as the window and half transparent, so the page beneath stays visible and shows
    // that the overlay lies above it.
    auto shade = overlay.addChild(make<Quad>(900, 650, 0x4DBAD1));
    shade->setAlpha(0.5);
    overlay.addChild(make<OverlayLabel>("A label on white", 20))->moveTo({60, 120});
    auto log = overlay.addChild(make<OverlayTextArea>(420, 300, 16));
    log->moveTo({60, 170});
    // Writes 59 lines, far more than an area 300 high can hold, so scrolling to the end must bring
    // the last ones into view.
    for (int i = 1; i < 60; ++i)
        log->append("12:00:" + std::to_string(i) +
                    " a line of the log that may well be longer than the area\n");
    log->scrollToEnd();
    // Drawn only, so its callback does nothing.
    overlay.addChild(make<OverlayButton>(160, 44, "Close", Callback([] {})))->moveTo({60, 490});
    save("overlay");
}

}

int main(int count, char** arguments)
{
    using namespace quenbrook;
    Facts facts;
    // The pages need a real renderer whose pixels can be read back.
    facts.isHeadless = false;
    // Five columns end at 14 + 5 * 176 = 894, just inside this width; a change to the grid has to
    // keep that in mind.
    facts.windowWidth = 900;
    facts.windowHeight = 650;
    Runtime runtime(std::make_unique<SteppedClock>(), facts);
    // The first argument names the folder for the pictures, or else the current one is used. The
    // gallery is a temporary and is gone before the runtime it refers to.
    Gallery(runtime, count > 1 ? arguments[1] : ".").drawAll();
}
