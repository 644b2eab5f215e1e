return require "flag" {
    {"rows", yellow, blue, red}, {"star", white, 0.32, 0.56, 0.05}, {"star", white, 0.38, 0.47, 0.05},
    {"star", white, 0.46, 0.42, 0.05}, {"star", white, 0.54, 0.42, 0.05}, {"star", white, 0.62, 0.47, 0.05},
    {"star", white, 0.68, 0.56, 0.05}
}
