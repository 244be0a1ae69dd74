#pragma once

namespace quenbrook {

// Skins of `CommonButton`.
struct CommonButtonType {
    static constexpr auto GREEN = "btn_green";
    static constexpr auto GREEN_2 = "btn_green_2";
    static constexpr auto GREEN_SMALL = "btn_green_small";
    static constexpr auto BLUE = "btn_blue";
    static constexpr auto BLUE_2 = "btn_blue_2";
    static constexpr auto BLUE_3 = "btn_blue_3";
    static constexpr auto RED = "btn_red";
    static constexpr auto RED_SMALL = "btn_red_small";
    static constexpr auto ORANGE = "btn_orange";
    static constexpr auto ORANGE_2 = "btn_orange_2";
    static constexpr auto ORANGE_SMALL = "btn_orange_small";
    static constexpr auto YELLOW_BIG = "btn_yellow_big";
    static constexpr auto YELLOW = "btn_yellow";
};

}
