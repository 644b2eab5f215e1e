return require "flag" {
    ratio = 1 / 2, {"columns", red, blue, red}, {"disc", yellow, 0.167, 0.44, 0.08},
    {"star", yellow, 0.167, 0.25, 0.09, 3, 0.5}, {"line", yellow, 0.1, 0.35, 0.1, 0.78},
    {"line", yellow, 0.234, 0.35, 0.234, 0.78}, {"line", yellow, 0.13, 0.62, 0.2, 0.62}
}
