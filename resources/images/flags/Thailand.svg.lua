return require "flag" {{"rows", red, white, blue, white, red, shares = {1, 1, 2, 1, 1}}}
