#pragma once

#include "platform/base/Run.h"
#include "platform/base/Value.h"
#include "platform/display/TextFormat.h"

#include <functional>
#include <map>
#include <string>

namespace quenbrook {

class Clip;
class MeshBatch;
class TextField;

// Makes display objects of symbol records. A record tells its `type` and what it places: pictures, texts,
// animations and other symbols, each with name, alpha and matrix.
class SpriteCreator {
public:
    // None for a record that shows nothing, such as a missing animation. A symbol that is placed under a
    // `clipName` beginning with "mesh_" becomes one batch.
    static Ref<DisplayObject> getDisplayObjectByData(const Value& data, const std::string& clipName = {});
    static Ref<MeshBatch> getMeshBatch(const Value& data);
    static Ref<TextField> newTextField(double width, double height, std::string text = {},
                                       TextFormat format = {});

    // Whether texts are drawn from distance fields, and how soft their edges are by font size.
    inline static const PerRun<bool> IS_DTF;
    inline static const PerRun<std::function<double(double)>> softnesBySizeFunc{
        [] { return std::function<double(double)>([](double size) { return 1 / (size * 0.4); }); }};

    // Makes what "button" records become.
    static void setButtonClass(std::function<Ref<Clip>()> make);

    // Names that the builders replace by others.
    static void setChanged(std::map<std::string, std::string> table);
    static void addChanged(const std::map<std::string, std::string>& table);
    static const std::map<std::string, std::string>& getChanged();
    static const std::string& replaced(const std::string& name);
};

}
