# Nobody knows what is inside.
mysteryObj{c} layer=8
  + BoardSprite sprite=mysteryObj{c}
