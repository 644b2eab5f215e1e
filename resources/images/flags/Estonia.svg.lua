return require "flag" {ratio = 7 / 11, {"rows", blue, black, white}}
