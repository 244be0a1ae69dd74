/*
 * Turns the text of a level into a record. The constructor cuts off comments and fills the table
 * of symbols, then read sends each line to the board, the legend or the settings, which share that
 * table and the record. A symbol has to be explained before the board that uses it, while settings
 * may stand in any order, since finish looks for missing ones at the end. Values act as shared
 * handles: what a method sets through a const reference shows in the caller's value.
 */
#include "server/levels/LevelText.h"

#include "platform/base/Text.h"
#include "server/levels/PieceNames.h"

#include <charconv>
#include <map>
#include <sstream>

namespace quenbrook::server {

namespace {

constexpr int ANY_CHIP = 7;

std::vector<std::string> words(const std::string& line)
{
    std::istringstream in(line);
    std::vector<std::string> result;
    for (std::string word; in >> word;)
        result.push_back(word);
    return result;
}

// The whole word has to be a number that fits an int. "-1" becomes a number, while "0.5", "3x" and
// one too large for an int stay text.
Value numberOrText(const std::string& word)
{
    int number = 0;
    auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error == std::errc() && end == word.data() + word.size())
        return number;
    return word;
}

class Reader {
public:
    explicit Reader(std::string_view text)
    {
        std::istringstream in{std::string(text)};
        for (std::string line; std::getline(in, line);) {
            if (size_t comment = line.find('#'); comment != std::string::npos && isComment(line, comment))
                line.resize(comment);
            // Blank lines are kept as well, so that an index plus one is the line's number in the
            // text.
            lines.push_back(line);
        }
        // These symbols need no legend, but a legend line for one of them replaces it.
        cells["."] = Value::record({{"object", Value::record({{"type", ANY_CHIP}})}});
        cells["_"] = Value::record({{"empty", true}});
        cells["x"] = Value::record({{"invisible", true}});
        for (int color = 1; color <= 6; ++color)
            cells[std::to_string(color)] = Value::record({{"object", Value::record({{"type", color}})}});
    }

    // A line whose second word is "=" is a legend, unless it starts with "board". readBoard moves
    // number on itself and leaves it at the line that ended the board, which the loop then steps
    // over.
    Value read()
    {
        for (number = 0; number < lines.size(); ++number) {
            std::vector<std::string> line = words(lines[number]);
            if (line.empty())
                continue;
            if (line[0] == "board")
                readBoard();
            else if (line.size() > 1 && line[1] == "=")
                readLegend(line);
            else
                readSetting(line);
        }
        return finish();
    }

private:
    // A '#' begins a comment where a word could begin.
    static bool isComment(const std::string& line, size_t place)
    {
        return place == 0 || line[place - 1] == ' ' || line[place - 1] == '\t';
    }

    [[noreturn]] void fail(const std::string& what) const
    {
        throw LevelTextError("line " + std::to_string(number + 1) + ": " + what);
    }

    int whole(const std::string& word) const
    {
        Value value = numberOrText(word);
        if (value.kind() != Value::Kind::Whole)
            fail("\"" + word + "\" is no whole number");
        return value.toInt();
    }

    // "stone3", "jelly.red", or a type code.
    std::pair<int, Layer> piece(const std::string& word) const
    {
        // A code is taken as it is, without a look at the table, and counts as lying on the main
        // layer.
        if (Value code = numberOrText(word); code.kind() == Value::Kind::Whole)
            return {code.toInt(), Layer::Main};
        std::vector<std::string> parts = split(word, ".");
        if (parts.size() == 1 && parts[0] == "any")
            return {ANY_CHIP, Layer::Main};
        const PieceName* name = findPiece(parts[0]);
        if (!name)
            fail("no piece is called \"" + parts[0] + "\"");
        if (parts.size() == 1)
            return {name->type, name->layer};
        std::optional<int> color = findColor(parts[1]);
        if (!color || !name->isColored)
            fail("\"" + word + "\" is no colour of it");
        // For "jelly.red" that is 30 + 3, the type 33.
        return {name->type + *color, name->layer};
    }

    void readLegend(const std::vector<std::string>& line)
    {
        Value cell = Value::record();
        std::vector<std::string> part;
        // The index runs one past the end, so that the end closes the last part just as a "+"
        // does. "A = stone3 + walls lr" gives the parts "stone3" and "walls lr", and "A =" fails
        // because its only part is empty.
        for (size_t i = 2; i <= line.size(); ++i) {
            if (i < line.size() && line[i] != "+") {
                part.push_back(line[i]);
                continue;
            }
            if (part.empty())
                fail("nothing stands between two +");
            readPart(cell, part);
            part.clear();
        }
        // What lies under or over needs a piece, or the cell stays bare.
        if (!cell["object"].isPresent() && !cell["empty"].isSet() && !cell["invisible"].isSet() &&
            !cell["bare"].isSet())
            cell.set("object", Value::record({{"type", ANY_CHIP}}));
        // "bare" only holds back the default piece and isn't part of the record: "P = paving" gets
        // an object of type 7 beside its paving, "P = paving + bare" gets none.
        cell.remove("bare");
        cells[line[0]] = cell;
    }

    void readPart(const Value& cell, const std::vector<std::string>& part)
    {
        const std::string& what = part[0];
        // Checks the count before it hands out a word, so that "portal in" fails with a message
        // and doesn't read past the end.
        auto argument = [&](size_t i) -> const std::string& {
            if (i >= part.size())
                fail("\"" + what + "\" needs more behind it");
            return part[i];
        };
        if (what == "spawner" || what == "collector" || what == "empty" || what == "invisible" ||
            what == "bare")
            cell.set(what, true);
        else if (what == "belt")
            cell.set("belt", argument(1));
        else if (what == "find")
            cell.set("findObject", whole(argument(1)));
        else if (what == "portal")
            cell.set("portal",
                     Value::record({{"type", argument(1) == "in" ? "i" : "o"}, {"id", whole(argument(2))}}));
        else if (what == "walls") {
            Value sides = Value::list();
            for (const std::string& side : characters(argument(1)))
                sides.add(side);
            cell.set("walls", sides);
        } else
            readPiece(cell, part);
    }

    // The first word is the piece, the others are settings written without blanks, as in
    // "jelly.red value=5". A cell has one slot for each layer, so a second piece of the same layer
    // replaces the first.
    void readPiece(const Value& cell, const std::vector<std::string>& part)
    {
        const auto [type, layer] = piece(part[0]);
        Value object = Value::record({{"type", type}});
        for (size_t i = 1; i < part.size(); ++i) {
            std::vector<std::string> setting = split(part[i], "=");
            if (setting.size() != 2)
                fail("\"" + part[i] + "\" is no setting such as value=5");
            // "makes=chip.red" stores the type 3, under "data" for a piece on top and under
            // "value" for the others, where a later "value=" would replace it.
            if (setting[0] == "makes")
                object.set(layer == Layer::Top ? "data" : "value", piece(setting[1]).first);
            else if (setting[0] == "index")
                object.set("colorIndex", whole(setting[1]));
            else if (setting[0] == "value" || setting[0] == "color")
                object.set(setting[0], numberOrText(setting[1]));
            else
                fail("\"" + setting[0] + "\" is no setting of a piece");
        }
        cell.set(layer == Layer::Main ? "object" : layer == Layer::Cell ? "cellObject" : "topObject", object);
    }

    // Reads rows until a line without words or the end of the text; a line that holds only a
    // comment ends the board too. The record wants columns, so the rows "1 2" and "3 4" become the
    // columns 1, 3 and 2, 4.
    void readBoard()
    {
        std::vector<std::vector<Value>> rows;
        for (++number; number < lines.size(); ++number) {
            std::vector<std::string> line = words(lines[number]);
            if (line.empty())
                break;
            std::vector<Value>& row = rows.emplace_back();
            for (const std::string& token : line) {
                auto found = cells.find(token);
                if (found == cells.end())
                    fail("\"" + token + "\" is not explained above the board");
                row.push_back(found->second);
            }
            // Checked while number still points at this row, so that the error names the right
            // line.
            if (row.size() != rows.front().size())
                fail("this row has " + std::to_string(row.size()) + " cells, the first one " +
                     std::to_string(rows.front().size()));
        }
        if (rows.empty())
            fail("the board is empty");
        Value columns = Value::list();
        for (size_t x = 0; x < rows.front().size(); ++x) {
            // Cells with the same symbol share one value from the table. Each gets a copy of its
            // own here, so that a change to one doesn't reach the others.
            Value column = Value::list();
            for (const std::vector<Value>& row : rows)
                column.add(row[x].deepCopy());
            columns.add(column);
        }
        record.set("matrix", columns);
        record.set("width", rows.front().size());
        record.set("height", rows.size());
    }

    // A setting given twice keeps its last value, except that spawn and belt_jump add an entry
    // each time. Several names differ in the record, such as "fqueue" for "queue". The check for
    // an empty rest is what lets the settings with a single value read rest[0].
    void readSetting(const std::vector<std::string>& line)
    {
        const std::string& name = line[0];
        const std::vector<std::string> rest(line.begin() + 1, line.end());
        if (rest.empty())
            fail("\"" + name + "\" has nothing behind it");
        if (name == "level")
            record.set("id", whole(rest[0]));
        else if (name == "moves" || name == "difficulty")
            record.set(name, whole(rest[0]));
        else if (name == "colors" || name == "colors_ease")
            record.set(name == "colors" ? "objectsAvailable" : "objectsAvailableEase", colors(rest));
        else if (name == "stars")
            record.set("stars", list(rest, [&](const std::string& word) { return Value(whole(word)); }));
        else if (name == "targets")
            record.set("targets", list(rest, [&](const std::string& word) { return target(word); }));
        else if (name == "boosts")
            record.set("ingame_boosts", list(rest, [](const std::string& word) { return Value(word); }));
        else if (name == "start_boosts")
            record.set("pregame_boosts", list(rest, [](const std::string& word) { return Value(word); }));
        else if (name == "suggest")
            record.set("sugBoost", rest[0]);
        else if (name == "tutor")
            record.set("show_tutor", rest[0]);
        else if (name == "queue")
            record.set("fqueue", list(rest, [&](const std::string& word) { return queued(word); }));
        else if (name == "spawn")
            addSpawn(rest);
        else if (name == "monsters")
            record.set("moveUpObject", numbers(rest, {"startCount", "maxCount", "spawnAfterCollect"}));
        else if (name == "drop_downs")
            record.set("dropDown", numbers(rest, {"interval", "maxCount", "spawnAfterCollect"}));
        else if (name == "belt_jump")
            addBeltJump(rest);
        else
            fail("\"" + name + "\" is unknown");
    }

    template <typename Convert>
    static Value list(const std::vector<std::string>& from, Convert convert)
    {
        Value result = Value::list();
        for (const std::string& word : from)
            result.add(convert(word));
        return result;
    }

    // "green orange red:0.5"
    Value colors(const std::vector<std::string>& from) const
    {
        // The example gives "1:1", "2:1" and "3:0.5": a colour without a share gets 1, and a share
        // is passed on as written.
        return list(from, [&](const std::string& word) {
            std::vector<std::string> parts = split(word, ":");
            std::optional<int> color = findColor(parts[0]);
            if (!color)
                fail("no colour is called \"" + parts[0] + "\"");
            return Value(std::to_string(*color) + ":" + (parts.size() > 1 ? parts[1] : "1"));
        });
    }

    // "stone:all" asks for as many as stand on the board.
    Value target(const std::string& word) const
    {
        std::vector<std::string> parts = split(word, ":");
        if (parts.size() != 2)
            fail("a target is a piece and a number, such as chip.red:20");
        // "chip.red:20" becomes "3:20", and "stone:all" becomes "111:-1".
        return std::to_string(piece(parts[0]).first) + ":" +
               (parts[1] == "all" ? "-1" : std::to_string(whole(parts[1])));
    }

    Value queued(const std::string& word) const
    {
        // "chip.red:5" gives the type 3 and the value 5; without the ":5" the entry has no value.
        std::vector<std::string> parts = split(word, ":");
        Value entry = Value::record({{"type", piece(parts[0]).first}});
        if (parts.size() > 1)
            entry.set("value", whole(parts[1]));
        return entry;
    }

    // "spawn timer_bomb 0.05 9": a piece, its share beside 1 for all chips, its state.
    void addSpawn(const std::vector<std::string>& rest)
    {
        if (rest.size() < 2)
            fail("a spawned piece needs its weight");
        if (!record["spawn"].isPresent())
            record.set("spawn", Value::list());
        // The example becomes type 40, prc 0.05 and value 9.
        Value entry = Value::record({{"type", piece(rest[0]).first}, {"prc", Value(rest[1]).toReal()}});
        if (rest.size() > 2)
            entry.set("value", whole(rest[2]));
        record["spawn"].add(entry);
    }

    // The names stand in the order of the words: "monsters 1 3 2" sets startCount to 1, maxCount
    // to 3 and spawnAfterCollect to 2. A wrong count fails before a word is read, so rest[i++]
    // stays within the line.
    Value numbers(const std::vector<std::string>& rest, std::initializer_list<const char*> names) const
    {
        if (rest.size() != names.size())
            fail("this needs " + std::to_string(names.size()) + " numbers");
        Value result = Value::record();
        size_t i = 0;
        for (const char* name : names)
            result.set(name, whole(rest[i++]));
        return result;
    }

    // The column comes first in both pairs, as in the matrix: "belt_jump 0 8 4 0" is stored as
    // from [0, 8] and to [4, 0].
    void addBeltJump(const std::vector<std::string>& rest)
    {
        if (rest.size() != 4)
            fail("a belt jump needs the column and row it leaves and those it reaches");
        if (!record["belt"].isPresent())
            record.set("belt", Value::list());
        record["belt"].add(Value::record({{"from", Value::list({whole(rest[0]), whole(rest[1])})},
                                          {"to", Value::list({whole(rest[2]), whole(rest[3])})}}));
    }

    // Runs after the last line and so fails without a line number. The colours are checked apart
    // from the loop, so that the message uses the file's word "colors" and not the record's name.
    Value finish()
    {
        for (const char* needed : {"id", "moves", "stars", "targets", "matrix"})
            if (!record[needed].isPresent())
                throw LevelTextError(std::string("the level has no ") + needed);
        if (!record["objectsAvailable"].isPresent())
            throw LevelTextError("the level has no colors");
        if (!record["objectsAvailableEase"].isPresent())
            record.set("objectsAvailableEase", record["objectsAvailable"]);
        if (!record["difficulty"].isPresent())
            record.set("difficulty", 1);
        return record;
    }

    std::vector<std::string> lines;
    size_t number = 0;
    std::map<std::string, Value> cells;
    Value record = Value::record();
};

}

Value readLevelText(std::string_view text)
{
    return Reader(text).read();
}

}
