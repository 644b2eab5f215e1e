return require "flag" {
    ratio = 4 / 7, {"rows", green, white, red},
    {"ink", red, 0.5, 0.5, 0.12, {-0.3, 1, -0.85, 0.2, -0.5, -0.75, 0, -1, 0.5, -0.75, 0.85, 0.2, 0.3, 1}},
    {"line", red, 0.5, 0.38, 0.5, 0.61}
}
