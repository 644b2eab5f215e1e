return require "flag" {ratio = 3 / 5, {"rows", black, red, yellow}}
