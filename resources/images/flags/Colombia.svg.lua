return require "flag" {{"rows", yellow, blue, red, shares = {2, 1, 1}}}
