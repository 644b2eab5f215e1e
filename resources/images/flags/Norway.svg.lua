return require "flag" {ratio = 8 / 11, {"cross", red, white, blue}}
