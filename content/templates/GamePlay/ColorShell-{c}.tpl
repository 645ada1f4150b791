# Licorice in a shell that only its colour breaks.
ColorShell-{c} layer=8
  + sp2dSprite sprite=ColorShell-{c}
