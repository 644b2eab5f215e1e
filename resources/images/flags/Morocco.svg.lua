return require "flag" {{"box", red, 0, 0, 1, 1}, {"pentagram", green, 0.5, 0.5, 0.28}}
