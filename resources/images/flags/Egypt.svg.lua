return require "flag" {{"rows", red, white, black}, {"eagle", yellow, 0.5, 0.5, 0.13}}
