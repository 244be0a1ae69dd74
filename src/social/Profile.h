#pragma once

#include "platform/base/Counted.h"
#include "platform/base/Ref.h"

#include <optional>
#include <string>
#include <vector>

namespace quenbrook {

// A person as a network reports them: the player, a friend, somebody looked up.
class Profile : public Counted {
public:
    static constexpr auto GENDER_MALE = "male";
    static constexpr auto GENDER_FEMALE = "female";
    static constexpr auto GENDER_UNKNOWN = "unknown";

    struct Currency {
        // Such as "USD".
        std::string name;
        // How many of them make a dollar.
        double exchange = 1;
    };

    Profile(std::string uid, std::string fname) : uid(std::move(uid)), fname(std::move(fname)) {}

    const std::string& getPhotoSmall() const { return photoSmall.empty() ? photo : photoSmall; }
    const std::string& getPhotoBig() const { return photoBig.empty() ? photo : photoBig; }
    std::string currencyName() const { return currency ? currency->name : "USD"; }
    double currencyExchange() const { return currency ? currency->exchange : 1; }

    std::string uid;
    std::string fname;
    std::string sname;
    std::string gender = GENDER_UNKNOWN;
    // The person's page.
    std::string url;
    std::string photo;
    std::string photoSmall;
    std::string photoBig;
    std::string lang;
    std::string email;
    // As the network writes it.
    std::string bday;
    // The anonymous id that the network tells to others.
    std::string thirdPartyId;
    std::optional<Currency> currency;
    bool fbPromo = false;
    std::string snUid;
    std::string servUid;
};

// One page of a list of friends.
struct Profiles {
    std::vector<Ref<Profile>> page;
    bool hasNextPage = false;
};

}
