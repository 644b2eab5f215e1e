return require "flag" {{"rows", red, white, red}}
