return require "flag" {
    {"columns", blue, yellow, blue},
    {"stroke", yellow, 0.5, 0.5, 0.3, {-0.55, 0.7, -0.45, -0.1, 0.45, -0.1, 0.55, 0.7}},
    {"line", yellow, 0.5, 0.22, 0.5, 0.8}
}
