#pragma once

#include "platform/base/Disposable.h"
#include "platform/base/Value.h"

namespace quenbrook {

class UserRatingAchivement;

// The weekly boards: their windows and their prizes.
class LegendsController : public Disposable {
public:
    // Prizes of the last week, one after the other.
    void onStart();

    void showWindow();
    // Asks who is best at present, then shows it.
    void showInfoWindow(UserRatingAchivement& board);

private:
    static void readBoard(UserRatingAchivement& board, const Value& reply);
};

}
