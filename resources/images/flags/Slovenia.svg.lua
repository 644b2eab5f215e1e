return require "flag" {
    ratio = 1 / 2, {"rows", white, blue, red}, {"shield", blue, 0.25, 0.35, 0.24},
    {"stroke", white, 0.25, 0.4, 0.15, {-1, -0.5, -0.5, 0.1, -0.25, -0.1, 0, 0.6, 0.25, -0.1, 0.5, 0.1, 1, -0.5}}
}
