return require "flag" {
    ratio = 3 / 5, {"rows", blue, red},
    {"mark", yellow, 0.24, 0.27, 0.15, {-0.9, -0.7, -1.2, 0.5, -0.5, 0, 0, 1, 0.5, 0, 1.2, 0.5, 0.9, -0.7}}
}
