# A move that is left over flies to its sweet. Its user tints the particles and the trail.
remaining-moves-new layer=9
  + ParticleView effect="moves star"
  head
    + ParticleView effect="moves head"
  trail at=0,0,0.01
    + TrailView sprite=fx_trail life=0.4 startWidth=0.4 endColor=#ffffff00 glow
