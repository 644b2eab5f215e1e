return require "flag" {
    ratio = 1 / 2, {"rows", red, white, blue}, {"shield", red, 0.5, 0.5, 0.25},
    {"stroke", white, 0.5, 0.53, 0.2, {-0.4, 1, -0.4, -0.5, 0, -0.7, 0, 1, 0.4, 1, 0.4, -0.5}},
    {"stroke", red, 0.5, 0.5, 0.2, {-0.8, 0.3, 0.8, 0.3}}
}
