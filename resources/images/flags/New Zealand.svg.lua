return require "flag" {
    ratio = 1 / 2, {"union"}, {"star", red, 0.75, 0.2, 0.09}, {"star", red, 0.63, 0.44, 0.09},
    {"star", red, 0.87, 0.4, 0.09}, {"star", red, 0.75, 0.78, 0.1}
}
