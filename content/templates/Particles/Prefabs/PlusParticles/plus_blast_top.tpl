# Shown while a sweet is changed.
"plus_blast_top" layer=8 inactive
  + ParticleView effect="arrow blast"
  + HideParticlesAfterDelay Delay=0.7
