return require "flag" {{"rows", red, white, black}}
