return require "flag" {
    {"box", azure, 0, 0, 0.37, 5 / 9},
    {"mark", white, 0.185, 0.28, 0.21, {-0.2, 1, 0.2, 1, 0.2, 0.2, 1, 0.2, 1, -0.2, 0.2, -0.2, 0.2, -1, -0.2, -1, -0.2,
        -0.2, -1, -0.2, -1, 0.2, -0.2, 0.2}}, {"stripes", azure, white, azure, area = {0.4, 0, 1, 5 / 9}},
    {"stripes", white, azure, white, azure, area = {0, 5 / 9, 1, 1}}
}
