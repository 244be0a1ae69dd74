#pragma once

#include "global/logs/GlobalSettings.h"
#include "localization/Localization.h"
#include "platform/data/Json.h"
#include "staticData/items/Items.h"
#include "tests/kit/GameTest.h"

#include <gmock/gmock.h>

namespace quenbrook {

// A game that reads static data of the test's own.
class StaticsTest : public GameTest {
protected:
    StaticsTest() { startGame(); }

    static Value json(std::string_view text) { return Json::parse(text).value(); }

    // The two currencies and these items, with other catalogues beside them.
    static StaticData& load(std::string_view items = "[]", std::string_view catalogues = "{}")
    {
        Value reply = json(catalogues);
        Value all = json(R"([{"id": 1, "#id": "Money1"}, {"id": 2, "#id": "Money2"}])");
        for (const Value& item : json(items).values())
            all.add(item);
        reply.set("items", all);
        return *Game::initStaticData(reply);
    }
    static Item& item(int id) { return *Game::getStaticData()->getItems()->getById(id); }

    static bool wasLogged(const std::string& line)
    {
        return GlobalSettings::log->find(line) != std::string::npos;
    }
};

}
