return require "flag" {
    {"columns", black, red, green}, {"disc", white, 0.5, 0.5, 0.2},
    {"stroke", white, 0.5, 0.5, 0.12, {-0.8, -0.6, -0.8, 0.2, 0, 0.9, 0.8, 0.2, 0.8, -0.6}}
}
