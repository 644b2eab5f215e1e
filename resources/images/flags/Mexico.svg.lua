return require "flag" {
    ratio = 4 / 7, {"columns", green, white, red}, {"eagle", orange, 0.5, 0.46, 0.16},
    {"arc", green, 0.5, 0.5, 0.24, 205, 335}
}
