# Plays over the board of the introductory level.
intro layer=8
  + EffectScale
