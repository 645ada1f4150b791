# Takes hold of a sweet that the swap power exchanges.
swap-power-in-gameplay layer=9
  + SpriteView sprite=hand-press size=0.8,0.8 sortingOrder=3
