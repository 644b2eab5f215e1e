return require "flag" {
    {"rows", red, black}, {"arc", yellow, 0.5, 0.5, 0.24, -80, 90}, {"line", yellow, 0.42, 0.46, 0.62, 0.74},
    {"star", yellow, 0.48, 0.39, 0.1}
}
