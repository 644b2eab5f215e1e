return require "flag" {
    {"box", white, 0, 0, 1, 1}, {"yinyang", red, blue, 0.5, 0.5, 0.25}, {"bars", white, 0.19, 0.2, -34},
    {"bars", white, 0.81, 0.2, 34}, {"bars", white, 0.19, 0.8, 34}, {"bars", white, 0.81, 0.8, -34}
}
