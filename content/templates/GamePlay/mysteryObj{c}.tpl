# Nobody knows what is inside.
mysteryObj{c} layer=8
  + sp2dSprite sprite=mysteryObj{c}
