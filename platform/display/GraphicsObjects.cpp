/*
 * Owns the OpenGL objects that drawing shares: the shader programs, two samplers and the vertex
 * buffers with their layouts. The constructor compiles and links everything and throws if a shader
 * fails; the destructor deletes it only while the same context is still usable. The plain and
 * mixed programs draw the quads of DrawList, which upload() puts into the next buffer in turn. The
 * others each work over a whole picture for FilterPass and need no vertex data.
 */
#include "platform/display/GraphicsObjects.h"

#include "platform/display/DrawList.h"
#include "platform/display/GraphicsSurface.h"

#include <GLES3/gl3.h>

#include <stdexcept>
#include <string>

namespace quenbrook {

namespace {

// Must be the very first line of a shader, so compiled() puts it before each text.
constexpr auto VERSION = "#version 300 es\n";

// `frame` leads from pixels to the target: factors, then offsets.
constexpr auto PLAIN_CORNERS = R"(
uniform vec4 frame;
layout(location = 0) in vec4 corner;
layout(location = 1) in vec4 color;
out vec2 sheetPlace;
flat out mediump vec4 tint;
void main()
{
    sheetPlace = corner.zw;
    tint = color;
    gl_Position = vec4(corner.xy * frame.xy + frame.zw, 0, 1);
})";

// For calls with a single sheet and no letters: one texture read without branches. Sheet and tint
// are both premultiplied, so a plain product is right.
constexpr auto PLAIN_PIXELS = R"(
precision mediump float;
uniform sampler2D sheets[1];
in highp vec2 sheetPlace;
flat in vec4 tint;
out vec4 result;
void main()
{
    result = texture(sheets[0], sheetPlace) * tint;
})";

// `kind` holds the bytes of QuadLook as shares of 255. Sheet 3 arrives as 3 / 255; times 255 plus
// 0.5 makes 3.5, cut to 3, so a small rounding error does no harm. The pixel shader turns the
// number into branches, because GLSL ES 3.00 allows only constant indices into an array of
// samplers. Number 255 matches no branch and gives white, which leaves just the tint.
constexpr auto MIXED_CORNERS = R"(
uniform vec4 frame;
layout(location = 0) in vec4 corner;
layout(location = 1) in vec4 color;
layout(location = 2) in vec4 kind;
out vec2 sheetPlace;
flat out mediump vec4 tint;
flat out int sheet;
flat out mediump vec3 letter;
void main()
{
    sheetPlace = corner.zw;
    tint = color;
    sheet = int(kind.x * 255.0 + 0.5);
    letter = kind.yzw;
    gl_Position = vec4(corner.xy * frame.xy + frame.zw, 0, 1);
})";

// A letter's sheet holds distances: 0.5 at its edge, more inside. `letter` is the distance at which it ends,
// half the width of its soft edge, and how much of its alpha is left at the outer end.
constexpr auto MIXED_PIXELS = R"(
precision mediump float;
uniform sampler2D sheets[8];
in highp vec2 sheetPlace;
flat in vec4 tint;
flat in int sheet;
flat in vec3 letter;
out vec4 result;
vec4 sheetColor()
{
    if (sheet < 4) {
        if (sheet < 2)
            return sheet == 0 ? texture(sheets[0], sheetPlace) : texture(sheets[1], sheetPlace);
        return sheet == 2 ? texture(sheets[2], sheetPlace) : texture(sheets[3], sheetPlace);
    }
    if (sheet < 6)
        return sheet == 4 ? texture(sheets[4], sheetPlace) : texture(sheets[5], sheetPlace);
    if (sheet < 8)
        return sheet == 6 ? texture(sheets[6], sheetPlace) : texture(sheets[7], sheetPlace);
    return vec4(1);
}
void main()
{
    vec4 color = sheetColor();
    if (letter.y > 0.0) {
        float covered = smoothstep(letter.x - letter.y, letter.x + letter.y, color.r);
        color = vec4(covered * mix(letter.z, 1.0, clamp((color.r - letter.x) / (0.5 - letter.x + 0.001), 0.0, 1.0)));
    }
    result = color * tint;
})";

// Makes the corners from the vertex number alone: 0 to 3 become (0,0), (1,0), (0,1) and (1,1), a
// strip of two triangles over the whole target.
constexpr auto WHOLE_PICTURE = R"(
out vec2 place;
void main()
{
    place = vec2(gl_VertexID & 1, gl_VertexID >> 1);
    gl_Position = vec4(place * 2.0 - 1.0, 0, 1);
})";

// Offsets must meet plain colours, so alpha is divided out first and multiplied in last. A stored
// red of 0.25 at alpha 0.5 is 0.5; an offset of 0.1 makes it 0.6, stored as 0.3. Fully transparent
// pixels skip the division by zero.
constexpr auto COLOR_MATRIX = R"(
precision highp float;
uniform sampler2D sheets[1];
uniform mat4 value0;
uniform vec4 value1;
in vec2 place;
out vec4 result;
void main()
{
    vec4 color = texture(sheets[0], place);
    if (color.a > 0.0)
        color.rgb /= color.a;
    color = clamp(value0 * color + value1, 0.0, 1.0);
    result = vec4(color.rgb * color.a, color.a);
})";

// One direction of a bell-shaped blur. `value0` is one pixel's step, `value1` the bell's width in pixels.
constexpr auto BLUR = R"(
precision highp float;
uniform sampler2D sheets[1];
uniform vec2 value0;
uniform float value1;
in vec2 place;
out vec4 result;
void main()
{
    vec4 sum = texture(sheets[0], place);
    float weights = 1.0;
    int reach = int(ceil(value1 * 2.5));
    for (int i = 1; i <= reach; ++i) {
        float weight = exp(-0.5 * float(i * i) / (value1 * value1));
        sum += weight * (texture(sheets[0], place + float(i) * value0) + texture(sheets[0], place - float(i) * value0));
        weights += 2.0 * weight;
    }
    result = sum / weights;
})";

// The blurred shape in one colour below the object itself. `value0` is the colour, premultiplied.
constexpr auto GLOW = R"(
precision highp float;
uniform sampler2D sheets[2];
uniform vec4 value0;
uniform float value1;
in vec2 place;
out vec4 result;
void main()
{
    vec4 object = texture(sheets[0], place);
    float halo = min(texture(sheets[1], place).a * value1, 1.0);
    result = object + value0 * halo * (1.0 - object.a);
})";

uint32_t compiled(unsigned kind, const char* text)
{
    uint32_t shader = glCreateShader(kind);
    const char* parts[] = {VERSION, text};
    // Without lengths, OpenGL reads each part up to its terminating zero.
    glShaderSource(shader, 2, parts, nullptr);
    glCompileShader(shader);
    int works = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &works);
    if (!works) {
        char message[1000] = "";
        glGetShaderInfoLog(shader, sizeof message, nullptr, message);
        throw std::runtime_error(std::string("shader: ") + message);
    }
    return shader;
}

GraphicsProgram program(const char* corners, const char* pixels)
{
    GraphicsProgram made;
    made.name = glCreateProgram();
    for (uint32_t shader : {compiled(GL_VERTEX_SHADER, corners), compiled(GL_FRAGMENT_SHADER, pixels)}) {
        glAttachShader(made.name, shader);
        // Only marks the shader: it lives on while attached and goes with the program, so the
        // destructor needs to delete just programs.
        glDeleteShader(shader);
    }
    glLinkProgram(made.name);
    int works = 0;
    glGetProgramiv(made.name, GL_LINK_STATUS, &works);
    if (!works)
        throw std::runtime_error("shaders don't fit together");

    // The glUniform1i() calls below act on the program in use.
    glUseProgram(made.name);
    // A program that lacks one of these names gets -1, which glUniform calls silently ignore. So
    // one function serves all programs, whichever uniforms they have.
    made.frame = glGetUniformLocation(made.name, "frame");
    made.values[0] = glGetUniformLocation(made.name, "value0");
    made.values[1] = glGetUniformLocation(made.name, "value1");
    for (int i = 0; i < GraphicsObjects::SHEETS; ++i) {
        std::string sheet = "sheets[" + std::to_string(i) + "]";
        // Sheet i reads texture unit i for good. DrawList::draw() and FilterPass::paint() rely on
        // this when they bind sheets by unit.
        glUniform1i(glGetUniformLocation(made.name, sheet.c_str()), i);
    }
    return made;
}

uint32_t sampler(int filter)
{
    uint32_t made = 0;
    glGenSamplers(1, &made);
    // Neither filter uses mipmaps, so sheets need only their full-size level. A sampler bound to a
    // unit overrides the texture's own settings, so one sheet can be drawn both sharp and smooth.
    glSamplerParameteri(made, GL_TEXTURE_MIN_FILTER, filter);
    glSamplerParameteri(made, GL_TEXTURE_MAG_FILTER, filter);
    // Reads beyond the border repeat the edge pixel; the blur steps over it near the sides.
    glSamplerParameteri(made, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glSamplerParameteri(made, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    return made;
}

// Four numbers each; bytes are shares of 255.
void describe(unsigned place, unsigned type, size_t offset)
{
    glEnableVertexAttribArray(place);
    // Records the buffer bound at this moment in the layout bound at this moment, so both must be
    // bound before. Bytes are normalised, floats are taken as they are.
    glVertexAttribPointer(place, 4, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                          reinterpret_cast<void*>(offset));
}

}

GraphicsObjects::GraphicsObjects()
    : contextNumber(GraphicsSurface::usable()),
      plain(program(PLAIN_CORNERS, PLAIN_PIXELS)),
      mixed(program(MIXED_CORNERS, MIXED_PIXELS)),
      colorMatrix(program(WHOLE_PICTURE, COLOR_MATRIX)),
      blur(program(WHOLE_PICTURE, BLUR)),
      glow(program(WHOLE_PICTURE, GLOW)),
      smoothSampler(sampler(GL_LINEAR)),
      sharpSampler(sampler(GL_NEAREST))
{
    // Stays without attributes, for the programs that make their corners from the vertex number.
    glGenVertexArrays(1, &emptyLayout);
    for (QuadBuffer& buffer : buffers) {
        glGenBuffers(1, &buffer.vertices);
        glGenVertexArrays(1, &buffer.layout);
        glBindVertexArray(buffer.layout);
        glBindBuffer(GL_ARRAY_BUFFER, buffer.vertices);
        // Four floats from `x` on: the position and, right behind it, the place in the sheet.
        describe(0, GL_FLOAT, offsetof(Vertex, x));
        describe(1, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
        // The four bytes of QuadLook in their order: sheet, edge, softness, outer alpha.
        // Reordering its fields would change what the mixed shader reads.
        describe(2, GL_UNSIGNED_BYTE, offsetof(Vertex, look));
    }
}

GraphicsObjects::~GraphicsObjects()
{
    // Those of a lost context are gone already; their numbers may name new things now.
    if (GraphicsSurface::usable() != contextNumber)
        return;
    for (const GraphicsProgram& program : {plain, mixed, colorMatrix, blur, glow})
        glDeleteProgram(program.name);
    for (const QuadBuffer& buffer : buffers) {
        glDeleteBuffers(1, &buffer.vertices);
        glDeleteVertexArrays(1, &buffer.layout);
    }
    glDeleteVertexArrays(1, &emptyLayout);
    uint32_t samplers[] = {smoothSampler, sharpSampler};
    glDeleteSamplers(2, samplers);
}

void GraphicsObjects::upload(const Vertex* vertices, size_t quads)
{
    // Takes the buffers in turn, because the graphics processor may still be reading the one
    // filled last, and writing to that could make the driver wait.
    latest = (latest + 1) % buffers.size();
    QuadBuffer& buffer = buffers[latest];
    // Stays bound after the return; the glDrawArrays() calls of DrawList::draw() take their
    // vertices from it.
    glBindVertexArray(buffer.layout);
    glBindBuffer(GL_ARRAY_BUFFER, buffer.vertices);
    constexpr size_t QUAD = DrawList::CORNERS * sizeof(Vertex);
    if (quads > buffer.quads) {
        // Half as much again, so a slowly growing scene doesn't need new storage each time: 100
        // quads make room for 150, and 120 still fit later. At 24 bytes a vertex, a quad takes 144
        // bytes.
        buffer.quads = quads + quads / 2;
        // Reserves storage without filling it; the call below writes just the quads in use.
        glBufferData(GL_ARRAY_BUFFER, static_cast<ptrdiff_t>(buffer.quads * QUAD), nullptr, GL_STREAM_DRAW);
    }
    glBufferSubData(GL_ARRAY_BUFFER, 0, static_cast<ptrdiff_t>(quads * QUAD), vertices);
}

}
