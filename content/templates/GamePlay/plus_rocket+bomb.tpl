# The bomb that a rocket carries.
"plus_rocket+bomb" layer=9 scale=0.5
  + BoardSprite sprite=Bomb
