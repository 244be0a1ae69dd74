#pragma once

#include "platform/base/Random.h"
#include "server/content/Content.h"
#include "tests/server/TestClient.h"

#include <atomic>
#include <functional>
#include <vector>

namespace quenbrook::server {

// Somebody who knows only what the server's replies told, and keeps account of it as the game's client does.
// The client asks for nothing that it knows to be refused, so each refusal ends the test.
class ModelPlayer {
public:
    using Listener = std::function<void(const std::string& action, const Value& reply)>;

    ModelPlayer(TestClient& client, const Content& content, std::string salt,
                const std::atomic<int64_t>& now);
    virtual ~ModelPlayer() = default;

    void enter();
    Value act(const std::string& action, const Variables& query = {}, const std::string& body = "");
    // A level with as many stars. This player loses none.
    virtual Value win(Variables target, int stars = 2);

    int count(int item) const { return user["items"][item].toInt(); }
    int level() const { return user["level"].toInt(); }
    int energy() const;
    bool isOpen(int place) const { return user["maps"]["id:" + std::to_string(place)].toInt() > 0; }
    std::vector<int> openPlaces() const;
    std::string id() const { return client.player; }
    // What he is at, for failures.
    virtual std::string story() const;

    const Content& content;
    const std::atomic<int64_t>& now;
    Random random{7};

    Value user = Value::record();
    // What others take part in.
    Value world = Value::record();
    Value weekPrizes;
    int wins = 0;
    std::vector<std::string> lessons;
    Listener listener;
    // How long the last reply took.
    double lastSeconds = 0;

protected:
    Value begin(const Variables& target);
    Value finish(Variables target, int level, bool isWon, int stars = 0);

private:
    void apply(const Value& reply);
    void replaceVisitors();

    TestClient& client;
    std::string salt;
};

}
