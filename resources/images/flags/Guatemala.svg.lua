return require "flag" {
    ratio = 5 / 8, {"columns", sky, white, sky}, {"arc", green, 0.5, 0.5, 0.19, -230, 50},
    {"stroke", yellow, 0.5, 0.5, 0.1, {-0.8, 0.7, 0.8, 0.7, 0.8, -0.7, -0.8, -0.7, -0.8, 0.7}}
}
