return require "flag" {
    ratio = 1 / 2, {"union"}, {"star", white, 0.25, 0.76, 0.15, 7, 0.5}, {"star", white, 0.75, 0.17, 0.09},
    {"star", white, 0.62, 0.45, 0.09}, {"star", white, 0.87, 0.38, 0.09}, {"star", white, 0.75, 0.82, 0.09}
}
