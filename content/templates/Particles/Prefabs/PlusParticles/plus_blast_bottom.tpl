# Shown while a sweet is changed.
"plus_blast_bottom" layer=8 inactive
  + ParticleView effect="arrow blast"
  + HideAfterDelay Delay=0.7
