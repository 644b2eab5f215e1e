return require "flag" {
    {"rows", red, yellow, red, shares = {1, 2, 1}}, {"shield", red, 0.33, 0.53, 0.15},
    {"stroke", red, 0.33, 0.34, 0.07, {-1, -0.6, -1, 0.6, -0.4, 0, 0, 0.8, 0.4, 0, 1, 0.6, 1, -0.6}}
}
