return require "flag" {ratio = 3 / 5, {"rows", red, white, sky}}
