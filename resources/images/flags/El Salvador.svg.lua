return require "flag" {
    ratio = 189 / 335, {"rows", blue, white, blue}, {"arc", green, 0.5, 0.5, 0.13, -230, 50},
    {"star", yellow, 0.5, 0.52, 0.09, 3, 0.5}
}
