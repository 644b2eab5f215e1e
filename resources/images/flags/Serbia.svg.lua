return require "flag" {
    {"rows", red, blue, white}, {"shield", red, 0.36, 0.5, 0.26}, {"stroke", white, 0.36, 0.5, 0.15, {0, 1, 0, -1}},
    {"stroke", white, 0.36, 0.5, 0.15, {-0.7, 0, 0.7, 0}}
}
