# Shown while a sweet is changed.
"plus_blast_bottom" layer=8 inactive
  + ParticleView effect="arrow blast"
  + HideParticlesAfterDelay Delay=0.7
