# Lies in a colour bomb and is shown when the bomb goes off.
rainbow_blast inactive layer=9
  + ParticleView effect=rainbow_blast
  distort
