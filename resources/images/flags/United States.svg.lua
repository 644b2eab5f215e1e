return require "flag" {
    ratio = 10 / 19, {"box", blue, 0, 0, 0.42, 4 / 7}, {"star", white, 0.21, 0.28, 0.2},
    {"stripes", red, white, red, white, area = {0.44, 0, 1, 4 / 7}},
    {"stripes", red, white, red, area = {0, 4 / 7, 1, 1}}
}
