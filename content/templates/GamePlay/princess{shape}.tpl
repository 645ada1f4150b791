# One cell of a bird behind glass; the code gives each cell its part of the drawings. With one layer of glass the outer pane is not seen.
with shape=1,2,3,4,5,6,7,8,9,10,11,12,13,16,17,18,19
princess{shape} layer=8
  + BoardSprite collection=bird sprite=princess{shape}
  glass at=0,0,-0.1
    + BoardSprite collection=bird sprite=princess{shape}-glass
    glassObject
      + BoardSprite collection=bird sprite=princess{shape}-glass
      # Light that comes and goes.
      shine at=0,0,-0.01
        + BoardSprite sprite=glass-shine color=#ffffff00
        + GlassGleam delay=5
        "bird highlights" at=0,0,-0.01
          + ParticleView effect="glass twinkle" autoPlay=false
