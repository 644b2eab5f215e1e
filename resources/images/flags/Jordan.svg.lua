return require "flag" {
    ratio = 1 / 2, {"rows", black, white, green}, {"wedge", red, 0.5}, {"star", white, 0.16, 0.5, 0.12, 7, 0.5}
}
