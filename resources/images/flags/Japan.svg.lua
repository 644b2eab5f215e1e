return require "flag" {{"box", white, 0, 0, 1, 1}, {"disc", red, 0.5, 0.5, 0.3}}
