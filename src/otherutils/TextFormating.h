#pragma once

#include "platform/base/Ref.h"

#include <string>
#include <string_view>
#include <vector>

namespace quenbrook {

class Clip;
class DisplayObject;
struct LocalDate;

// Numbers, counts, times and prices as the player reads them.
class TextFormating {
public:
    // Seconds that stand for a time without end.
    static constexpr int ENDLESS = 0x7FFFFFFF;

    // Counts
    static std::string getSplitedNumber(int value);
    // "5 moves": the word has the forms key_one, key_four and key_many.
    static std::string countText(const std::string& key, int count, bool showCount = true);
    static std::string getDaysLeftText(int daysCount);

    // Seconds as text: "01:02:05", or "1d 2h 5m" in the player's language.
    static std::string getNumericTime(int time, bool needHours = true, bool needSeconds = true);
    static std::string getCharNumericTime(int time, bool needSeconds = true,
                                          const std::string& digitsColor = {}, int groupCount = -1);
    static std::string getDays(int time);
    static int getDayLeft(int time);
    static int getWeeksLeft(int time);
    static int getMonthLeft(int time);

    // Dates
    static std::string getFormatedDate(const LocalDate& date, bool needTime = false, bool needYear = true);
    static std::string getFormatedDateTime(const LocalDate& date);
    // "05.03.2027", on this device, of a moment in server seconds.
    static std::string getLocalDay(uint32_t time);

    // Real money
    static std::string getCurrencyText(double value, const std::string& currency, double userCurrencyExchange,
                                       bool needFract = true, bool needCurrencySymbol = true);
    static double getCurrencyExchanged(double value, double userCurrencyExchange);

    // Markup for fields that read it
    static std::string colorText(const std::string& text, const std::string& color);
    static std::string fontSizeText(const std::string& text, int size);
    // The first space only.
    static std::string replaceSpacesToNewLines(std::string text);

    // Takes the field `text` out of the clip and puts it beside the picture, both centred upright.
    static Ref<Clip> getTextWithImageRight(const std::string& text, Clip& textClip, Ref<DisplayObject> image,
                                           double imageLeftPadding = 20, double imageTopPadding = 0);
    static Ref<Clip> getTextWithImageLeft(const std::string& text, Clip& textClip, Ref<DisplayObject> image,
                                          double imageLeftPadding = 5, double imageTopPadding = 0);
    // A crossed-out price.
    static Ref<Clip> getStrokeOutText(const std::string& text, const std::string& type = "button_cross_text");

    // Letter games
    static std::string getFirstUpperCaseString(const std::string& text);
    static std::string getInverseString(const std::string& text);
    static std::string getShakeString(const std::string& text);
};

}
