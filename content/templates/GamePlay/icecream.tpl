# An ice-cream cup. It grows out of its place; the code puts the cup on its plate.
icecream layer=8
  plate scale=0.2 at=0,-0.26,0
    dish scale=0.7
      + BoardSprite sprite=pineAppleDish
  icecream
    + BoardSprite sprite=Candy_1_Cherry
