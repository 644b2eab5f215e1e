return require "flag" {
    {"star", yellow, 0.18, 0.27, 0.2, 8, 0.5}, {"stripes", white, azure, white, azure, area = {0.38, 0, 1, 5 / 9}},
    {"stripes", white, azure, white, area = {0, 5 / 9, 1, 1}}
}
