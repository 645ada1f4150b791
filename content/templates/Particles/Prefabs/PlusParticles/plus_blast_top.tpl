# Shown while a sweet is changed.
"plus_blast_top" layer=8 inactive
  + ParticleView effect="arrow blast"
  + s_deactiveateParticles TimerToDeativate=0.7
