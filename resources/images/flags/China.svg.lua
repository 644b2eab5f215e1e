return require "flag" {
    {"box", red, 0, 0, 1, 1}, {"star", yellow, 0.19, 0.28, 0.18}, {"star", yellow, 0.35, 0.12, 0.07},
    {"star", yellow, 0.42, 0.24, 0.07}, {"star", yellow, 0.42, 0.4, 0.07}, {"star", yellow, 0.35, 0.52, 0.07}
}
