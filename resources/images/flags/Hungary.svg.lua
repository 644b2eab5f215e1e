return require "flag" {ratio = 1 / 2, {"rows", red, white, green}}
