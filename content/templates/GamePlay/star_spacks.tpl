# Sparks of a star that counts for the tournament.
star_spacks layer=9
  + ParticleView effect="star burst"
  + HideAfterDelay delay=2
