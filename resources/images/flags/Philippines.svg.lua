return require "flag" {
    ratio = 1 / 2, {"rows", blue, red}, {"wedge", white, 0.44}, {"star", yellow, 0.15, 0.5, 0.15, 8, 0.5},
    {"star", yellow, 0.05, 0.2, 0.06}, {"star", yellow, 0.05, 0.8, 0.06}, {"star", yellow, 0.34, 0.5, 0.06}
}
