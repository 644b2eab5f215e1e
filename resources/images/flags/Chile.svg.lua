return require "flag" {
    {"box", blue, 0, 0, 1 / 3, 0.5}, {"box", white, 1 / 3, 0, 1, 0.5}, {"box", red, 0, 0.5, 1, 1},
    {"star", white, 1 / 6, 0.25, 0.14}
}
