return require "flag" {
    {"box", blue, 0, 0, 0.44, 0.41}, {"box", red, 0.56, 0, 1, 0.41}, {"box", blue, 0.56, 0.59, 1, 1},
    {"box", red, 0, 0.59, 0.44, 1}, {"line", white, 0.5, 0.03, 0.5, 0.97}, {"line", white, 0.02, 0.5, 0.98, 0.5},
    {"shield", green, 0.5, 0.5, 0.1}
}
