# Licorice in a shell that only its colour breaks.
ColorShell-{c} layer=8
  + BoardSprite sprite=ColorShell-{c}
  Shell_break inactive
    + ParticleView effect=colour_shell_{c}
