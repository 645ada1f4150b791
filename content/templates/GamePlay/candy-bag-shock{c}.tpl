# A bag that bursts sends lightning to up to three sweets; code puts the ends where they lie.
candy-bag-shock{c} layer=9
  + DeleteObject Delay=1.2
  flash
    + ParticleView effect="blast_mine"
  repeat i=1..3
    LightningBolt{i}
      LightningEnd
        + ParticleView effect="bag lightning {c}"
