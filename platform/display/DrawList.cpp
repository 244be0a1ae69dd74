#include "platform/display/DrawList.h"

#include "platform/display/GraphicsObjects.h"

#include <GLES3/gl3.h>

#include <algorithm>

namespace quenbrook {

void DrawList::clear()
{
    calls.clear();
    used = 0;
}

uint8_t DrawList::use(BlendFunction blend, uint32_t name, Smoothing smoothing)
{
    Sheet sheet{name, smoothing};
    if (!calls.empty() && calls.back().blend == blend) {
        Call& call = calls.back();
        if (name == 0) {
            call.isMixed = true;
            return QuadLook::PLAIN_COLOR;
        }
        for (uint8_t i = 0; i < call.sheetCount; ++i)
            if (call.sheets[i] == sheet)
                return i;
        if (call.sheetCount < call.sheets.size()) {
            call.sheets[call.sheetCount] = sheet;
            call.isMixed = call.isMixed || call.sheetCount > 0;
            return call.sheetCount++;
        }
    }
    calls.push_back({used, blend, {}, 0, name == 0});
    if (name == 0)
        return QuadLook::PLAIN_COLOR;
    calls.back().sheets[0] = sheet;
    calls.back().sheetCount = 1;
    return 0;
}

void DrawList::grow()
{
    size_t larger = std::max<size_t>(1024, capacity * 2);
    auto room = std::make_unique_for_overwrite<Vertex[]>(larger * 4);
    std::copy_n(vertices.get(), used * 4, room.get());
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
    glBindVertexArray(objects.quadLayout);
    objects.provideIndices(used);
    glBindBuffer(GL_ARRAY_BUFFER, objects.vertices);
    glBufferData(GL_ARRAY_BUFFER, static_cast<ptrdiff_t>(used * 4 * sizeof(Vertex)), vertices.get(),
                 GL_STREAM_DRAW);

    int count = 0;
    for (size_t i = 0; i < calls.size(); ++i) {
        size_t end = i + 1 < calls.size() ? calls[i + 1].firstQuad : used;
        if (end == calls[i].firstQuad)
            continue;
        draw(calls[i], end - calls[i].firstQuad, width, height, objects);
        ++count;
    }
    return count;
}

void DrawList::draw(const Call& call, size_t quads, int width, int height,
                    const GraphicsObjects& objects) const
{
    const GraphicsProgram& program = call.isMixed ? objects.mixed : objects.plain;
    glUseProgram(program.name);
    glUniform2f(program.scale, 2.0f / static_cast<float>(width), 2.0f / static_cast<float>(height));
    for (unsigned unit = 0; unit < call.sheetCount; ++unit) {
        const Sheet& sheet = call.sheets[unit];
        glActiveTexture(GL_TEXTURE0 + unit);
        glBindTexture(GL_TEXTURE_2D, sheet.name);
        glBindSampler(unit,
                      sheet.smoothing == Smoothing::None ? objects.sharpSampler : objects.smoothSampler);
    }
    glBlendFunc(static_cast<unsigned>(call.blend.source), static_cast<unsigned>(call.blend.destination));
    glDrawElements(GL_TRIANGLES, static_cast<int>(quads * 6), GL_UNSIGNED_INT,
                   reinterpret_cast<void*>(call.firstQuad * 6 * sizeof(uint32_t)));
}

}
