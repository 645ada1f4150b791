# What flies about when a gift box opens.
gift_object_{c} layer=8 inactive
  + ParticleView effect=gift_box
