/*
 * Gathers quads in memory and draws them through OpenGL ES in runs. Each run has one blend
 * function and at most eight sheets, and stores only its first quad: it ends where the next run
 * starts, or at `used`. change() opens runs and numbers sheets while quads are added; drawInto()
 * uploads all vertices at once and draws the runs in order. The quads stay in the list after
 * drawing, until clear().
 */
#include "platform/display/DrawList.h"

#include "platform/display/GraphicsObjects.h"

#include <GLES3/gl3.h>

#include <algorithm>

namespace quenbrook {

void DrawList::clear()
{
    // `latest` may keep its old value, because use() disregards it while there are no calls.
    calls.clear();
    used = 0;
}

uint8_t DrawList::change(BlendFunction blend, Sheet sheet)
{
    latest = sheet;
    bool isPlain = sheet.name == 0;
    if (calls.empty() || calls.back().blend != blend)
        calls.push_back({used, blend, {}, 0, isPlain});
    Call* call = &calls.back();
    // A plain colour takes no sheet slot, but needs the mixed program: the plain one samples a
    // sheet for every pixel.
    if (isPlain) {
        call->isMixed = true;
        return latestNumber = QuadLook::PLAIN_COLOR;
    }
    for (uint8_t i = 0; i < call->sheetCount; ++i)
        if (call->sheets[i] == sheet)
            return latestNumber = i;
    // A ninth sheet starts a new call with the same blend function and becomes number 0 there.
    if (call->sheetCount == call->sheets.size()) {
        calls.push_back({used, blend, {}, 0, false});
        call = &calls.back();
    }
    // The first sheet of a call leaves it plain, the second makes it mixed. A call that began with
    // a plain colour stays mixed.
    call->isMixed = call->isMixed || call->sheetCount > 0;
    call->sheets[call->sheetCount] = sheet;
    return latestNumber = call->sheetCount++;
}

void DrawList::grow()
{
    size_t larger = std::max<size_t>(1024, capacity * 2);
    // The new room may start uninitialised: the used part is copied over and add() writes each
    // later quad before it counts.
    auto room = std::make_unique_for_overwrite<Vertex[]>(larger * CORNERS);
    std::copy_n(vertices.get(), used * CORNERS, room.get());
    vertices = std::move(room);
    capacity = larger;
}

int DrawList::drawInto(uint32_t framebuffer, int width, int height, GraphicsObjects& objects)
{
    if (used == 0)
        return 0;
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, width, height);
    glEnable(GL_BLEND);
    objects.upload(vertices.get(), used);

    // Textures hold their first row where the graphics interface counts from; the window is upside down.
    float down = framebuffer == 0 ? -1.0f : 1.0f;
    for (const GraphicsProgram& program : {objects.plain, objects.mixed}) {
        glUseProgram(program.name);
        // Maps pixels to -1..1. With a width of 800, x = 800 gives 800 * 2 / 800 - 1 = 1. At y = 0
        // the window gets 1, its top, and a texture -1, its first row.
        glUniform4f(program.frame, 2.0f / static_cast<float>(width), down * 2.0f / static_cast<float>(height),
                    -1, -down);
    }
    int count = 0;
    for (size_t i = 0; i < calls.size(); ++i) {
        size_t end = i + 1 < calls.size() ? calls[i + 1].firstQuad : used;
        // A call stays empty when the blend function changes again before a quad is added.
        if (end == calls[i].firstQuad)
            continue;
        draw(calls[i], end - calls[i].firstQuad, objects);
        ++count;
    }
    return count;
}

void DrawList::draw(const Call& call, size_t quads, const GraphicsObjects& objects) const
{
    glUseProgram(call.isMixed ? objects.mixed.name : objects.plain.name);
    for (unsigned unit = 0; unit < call.sheetCount; ++unit) {
        const Sheet& sheet = call.sheets[unit];
        glActiveTexture(GL_TEXTURE0 + unit);
        glBindTexture(GL_TEXTURE_2D, sheet.name);
        glBindSampler(unit,
                      sheet.smoothing == Smoothing::None ? objects.sharpSampler : objects.smoothSampler);
    }
    glBlendFunc(static_cast<unsigned>(call.blend.source), static_cast<unsigned>(call.blend.destination));
    glDrawArrays(GL_TRIANGLES, static_cast<int>(call.firstQuad * CORNERS), static_cast<int>(quads * CORNERS));
}

}
