return require "flag" {ratio = 28 / 37, {"cross", red, white}}
