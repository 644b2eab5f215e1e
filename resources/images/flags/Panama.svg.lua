return require "flag" {
    {"box", white, 0, 0, 0.5, 0.5}, {"box", red, 0.5, 0, 1, 0.5}, {"box", blue, 0, 0.5, 0.5, 1},
    {"box", white, 0.5, 0.5, 1, 1}, {"star", blue, 0.25, 0.25, 0.14}, {"star", red, 0.75, 0.75, 0.14}
}
