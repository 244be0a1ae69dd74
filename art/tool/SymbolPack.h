#pragma once

#include "art/tool/Atlas.h"
#include "art/tool/Drawing.h"
#include "platform/base/Value.h"

namespace quenbrook::art {

// The layouts of one folder: a sheet with their pictures, and a list of records from which the game builds
// them.
class SymbolPack {
public:
    // `pixels` is the number of real pixels a design pixel gets.
    SymbolPack(std::filesystem::path folder, double pixels);

    // Region names begin with the pack's.
    void read();
    const Value& symbols() const { return records; }
    Atlas& atlas() { return pictures; }
    // Backgrounds are one picture each without clear pixels: a photograph's format keeps them small.
    bool isBackground() const { return name.ends_with("_back"); }

private:
    struct Place {
        Matrix matrix;
        double alpha = 1;
    };
    struct Symbol {
        const Drawing& drawing;
        // Of the record, such as "recipe_book/btn_ok".
        std::string path;
        Value items;
    };

    void readFile(const std::filesystem::path& file);
    void readSymbol(const Drawing& drawing);
    void readPlainPicture(const Drawing& drawing);
    // The whole file as one picture; gives its name.
    std::string addWhole(const Drawing& drawing);
    void addStretched(const Drawing& drawing);
    void readChildren(Symbol& symbol, pugi::xml_node element, const Style& style, const Place& place);
    void readElement(Symbol& symbol, pugi::xml_node element, const Style& style, const Place& outer);
    void addContainer(Symbol& symbol, pugi::xml_node element, const Style& style, const Place& place);
    void addPlaced(Symbol& symbol, pugi::xml_node element, const Place& place);
    void addStretched(Symbol& symbol, pugi::xml_node element, const Drawing& other, const Place& place);
    void addTile(Symbol& symbol, pugi::xml_node element, const Drawing& tile, const Place& place);
    void addText(Symbol& symbol, pugi::xml_node element, const Style& style, const Place& place);
    void addPicture(Symbol& symbol, const std::vector<pugi::xml_node>& shapes, const Style& style,
                    const Place& place);
    void addItem(Symbol& symbol, Value item, pugi::xml_node element, const Place& place);
    Value recordOf(const std::string& path, const std::string& type, const Value& items);
    // A record's name for a part of a symbol; parts may have the same name.
    std::string pathOf(const Symbol& symbol, const std::string& part);

    std::filesystem::path folder;
    std::string name;
    double pixels;
    Value records = Value::list();
    Atlas pictures;
    std::map<std::string, int> pathCounts;
    std::map<std::string, int> pictureCounts;
};

}
