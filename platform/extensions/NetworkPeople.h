#pragma once

#include "platform/base/Value.h"

#include <string>

namespace quenbrook {

// Who is in the made-up social network, as one of the real ones would describe them: a user, friends who
// don't play yet, and players, of whom it knows the ids only.
class NetworkPeople {
public:
    NetworkPeople();
    virtual ~NetworkPeople() = default;

    std::string userId() const { return user()["id"].toText(); }
    std::string nameOf(const std::string& id) const;
    Value me() const { return describe(user()); }
    // Answers a request for data, or has none. "me/friends?limit=10" comes with the query {limit: "10"}.
    virtual Value find(const std::string& method, const Value& query) const = 0;
    static Value queryOf(const std::string& method);

protected:
    virtual Value describe(const Value& person) const = 0;
    Value friends() const;
    Value playerIds() const { return people["players"]; }
    // Their ids joined by ",".
    Value persons(const std::string& ids) const;

private:
    Value user() const { return people["user"]; }
    Value findPerson(const std::string& id) const;

    Value people;
};

}
