return require "flag" {
    {"columns", green, red, shares = {2, 3}}, {"disc", yellow, 0.4, 0.5, 0.24}, {"shield", red, 0.4, 0.5, 0.15},
    {"shield", white, 0.4, 0.5, 0.09}
}
