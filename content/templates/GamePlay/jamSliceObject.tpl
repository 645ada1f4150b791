# A biscuit over four cells, hung on the upper left one, with jam in up to five slots.
jamSliceObject layer=8
  plate at=0.395,-0.395
    + BoardSprite sprite=jamSliceObject
    + TemplateSprites sprites=color_jam_1,color_jam_2,color_jam_3,color_jam_4,color_jam_5,color_jam_6,color_jam_7
    1 at=0.000,0.371,-0.01
      color scale=0.5
        + BoardSprite sprite=color_jam_1
    2 at=0.330,0.131,-0.01
      color scale=0.5
        + BoardSprite sprite=color_jam_2
    3 at=0.205,-0.258,-0.01
      color scale=0.5
        + BoardSprite sprite=color_jam_3
    4 at=-0.205,-0.258,-0.01
      color scale=0.5
        + BoardSprite sprite=color_jam_4
    5 at=-0.330,0.131,-0.01
      color scale=0.5
        + BoardSprite sprite=color_jam_5
    repeat c
      color_jam_{c} inactive at=0,0,-0.1
        + ParticleView effect="Sweet Squeezes_{c}"
    pizza_plate_break inactive
      + ParticleView effect=cookie_bomb_plate
