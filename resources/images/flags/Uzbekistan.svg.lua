return require "flag" {
    ratio = 1 / 2, {"rows", azure, white, green}, {"line", red, 0.02, 1 / 3, 0.98, 1 / 3},
    {"line", red, 0.02, 2 / 3, 0.98, 2 / 3}, {"moon", white, 0.12, 0.17, 0.11}, {"star", white, 0.24, 0.2, 0.05},
    {"star", white, 0.31, 0.2, 0.05}, {"star", white, 0.31, 0.1, 0.05}
}
