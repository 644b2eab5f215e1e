return require "flag" {
    ratio = 1 / 2, {"box", blue, 0, 0, 0.5, 4 / 7}, {"moon", yellow, 0.18, 0.29, 0.2},
    {"star", yellow, 0.33, 0.29, 0.15, 14, 0.5}, {"stripes", red, white, red, area = {0.52, 0, 1, 4 / 7}},
    {"stripes", white, red, white, area = {0, 4 / 7, 1, 1}}
}
