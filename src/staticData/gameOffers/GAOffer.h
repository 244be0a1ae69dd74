#pragma once

#include "platform/base/Ref.h"
#include "platform/base/Value.h"

#include <string>

namespace quenbrook {

// What a pack looks like that is sold for some occasion.
class GAOffer : public Counted {
public:
    static constexpr auto PLAIN_ICON = "icon_offer_1";

    explicit GAOffer(const Value& record)
        : id(record["id"].toInt()),
          persAnim(record["pers_anim"].text().value_or("")),
          icon(record["icon"].text().value_or(PLAIN_ICON))
    {
    }

    int getId() const { return id; }
    // The character's animation, "" for none.
    const std::string& getPersAnim() const { return persAnim; }
    // The icon's animation.
    const std::string& getIcon() const { return icon; }

private:
    int id;
    std::string persAnim;
    std::string icon;
};

}
