use Effects/heart-animation-plus-1
