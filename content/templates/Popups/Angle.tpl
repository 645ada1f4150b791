# The egg of a good bug.
Angle layer=8
  eggFull
    + BoardSprite sprite=positive-egg
  eggHalf inactive
    + BoardSprite sprite="positive-egg half"
  "positive-egg shell" inactive at=0,0,-0.01
    + BoardSprite sprite="positive-egg shell"
