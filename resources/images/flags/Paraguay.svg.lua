return require "flag" {
    ratio = 11 / 20, {"rows", red, white, blue}, {"disc", green, 0.5, 0.5, 0.13}, {"star", yellow, 0.5, 0.5, 0.08}
}
