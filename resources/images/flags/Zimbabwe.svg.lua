return require "flag" {
    ratio = 1 / 2, {"stripes", green, yellow, red, black, red, yellow, green}, {"wedge", white, 0.44},
    {"star", red, 0.14, 0.5, 0.16},
    {"stroke", yellow, 0.14, 0.5, 0.1, {-0.3, -0.8, -0.3, 0.6, 0.2, 0.7, 0.1, 0.2, 0.6, -0.8}}
}
