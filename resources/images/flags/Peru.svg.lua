return require "flag" {{"columns", red, white, red}}
