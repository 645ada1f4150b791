# A bag that bursts sends lightning to up to three sweets; code puts the ends where they lie. Then what is left of it, which is seen
# only from then on, flies to its row.
candy-bag-shock{c} layer=9
  + StateAnimator animations=bagShock
  flash
    + ParticleView effect="blast_mine"
  bag scale=1.5
    + BoardSprite sprite=Candy_{c}_bag3
  repeat i=1..3
    LightningBolt{i}
      LightningEnd
        + ParticleView effect="bag lightning {c}"
