/*
 * Takes a purchase through the social network's dialog and queries the game's server afterwards.
 * start sends the request and holds the NetworkPayment in both answer callbacks. Either answer
 * sets `wasAnswered`, which ends the polling that poll keeps up for one of the networks.
 */
#include "controllers/NetworkPayment.h"

#include "global/logs/Log.h"
#include "otherutils/Fullscreen.h"
#include "platform/base/Numbers.h"
#include "platform/tween/DelayedCalls.h"
#include "social/Queries.h"
#include "social/Social.h"
#include "social/actions/SocialActions.h"
#include "userData/bank/UserBankItem.h"

namespace quenbrook {

namespace {

// With a delay of 5 before each poll, the last one comes about 95 after the start.
constexpr int MOST_POLLS = 19;
constexpr double POLL_TIME = 5;

// Networks count in their own money, one in ours, others in cents.
int amountOf(const UserBankItem& pack)
{
    const std::string network = Social::network();
    if (network == "fb")
        return pack.getFullMoney();
    // Rounded, as 4.35 * 100 comes out a little below 435 in floating point and cutting would give
    // 434.
    if (network == "dg" || network == "yh")
        return nearest(pack.getSnMoney() * 100);
    return cut(pack.getSnMoney());
}

Ref<SocialAction> actionOf(const UserBankItem& pack)
{
    Product product = {.pname = pack.getName(),
                       .pdesc = pack.getDescription(),
                       .pid = pack.getId(),
                       .amt = amountOf(pack),
                       .xbank = "1"};
    if (pack.isSubscription())
        return make<Subscription>(std::move(product));
    return make<Payment>(std::move(product));
}

}

void NetworkPayment::start(UserBankItem& pack, Callback<> onComplete, Callback<> onFail)
{
    Fullscreen::leave();
    log("try to exchange from " + Value(pack.getSnMoney()).toText() + " voices to money " +
        std::to_string(pack.getFullMoney()) + "; id = " + pack.getId());
    auto payment = make<NetworkPayment>();
    // Begun before the request is sent, so the polls don't depend on an answer ever coming.
    if (Social::network() == "ok")
        payment->poll();
    auto onAnswer = [payment, onComplete, onFail](const SocialAnswer& answer) {
        payment->wasAnswered = true;
        // What it says of the payment is nothing for a log.
        log("get bank data");
        if (answer.value.isSet())
            Queries::online(true, onComplete, onFail);
    };
    auto onError = [payment, onFail] {
        payment->wasAnswered = true;
        log("cancel payment");
        onFail();
    };
    Social::request(actionOf(pack), Callback(onAnswer), Callback(onError));
}

void NetworkPayment::poll()
{
    if (wasAnswered || tryCount == MOST_POLLS)
        return;
    // The Ref keeps the object alive between polls. `wasAnswered` is looked at when the next poll
    // is planned, so one already waiting still goes out after the answer.
    after(POLL_TIME, Callback([self = Ref(this)] {
              log("try online " + std::to_string(++self->tryCount));
              Queries::online();
              self->poll();
          }));
}

}
