#pragma once

namespace quenbrook {

// A place in the game where an advert can be watched.
class UserAdType {
public:
    static const UserAdType AD_ENERGY;

    static const UserAdType* getById(int id);
};

}
