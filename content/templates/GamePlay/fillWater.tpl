# A quarter of a tray is full of water.
fillWater layer=8
  water-level
    + BoardSprite sprite=water-level
    + StateAnimator animations=waterLevel
