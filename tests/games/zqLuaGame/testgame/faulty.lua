error("defective")
