return require "flag" {
    {"rows", red, white}, {"moon", white, 0.17, 0.25, 0.19}, {"star", white, 0.33, 0.11, 0.05},
    {"star", white, 0.27, 0.21, 0.05}, {"star", white, 0.39, 0.21, 0.05}, {"star", white, 0.29, 0.36, 0.05},
    {"star", white, 0.37, 0.36, 0.05}
}
