return require "flag" {
    {"rows", white, blue, red}, {"shield", red, 0.34, 0.5, 0.3}, {"stroke", white, 0.34, 0.5, 0.2, {0, 1, 0, -0.6}},
    {"stroke", white, 0.34, 0.5, 0.2, {-0.5, 0.5, 0.5, 0.5}}, {"stroke", white, 0.34, 0.5, 0.2, {-0.7, 0, 0.7, 0}}
}
