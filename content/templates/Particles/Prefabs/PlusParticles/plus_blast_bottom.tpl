# Shown while a sweet is changed.
"plus_blast_bottom" layer=8 inactive
  + ParticleView effect="arrow blast"
  + s_deactiveateParticles TimerToDeativate=0.7 BlastClip=plus_blast
