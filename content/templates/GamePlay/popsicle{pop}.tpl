# A popsicle in ice, in the middle of its cells. The code sets its size and shows a crack: 5 is the first, 1 the last.
popsicle{pop} layer=8
  root
    + StateAnimator animations=popsicle
    popsicle angle={pop.lean}
      + BoardSprite collection=big sprite=pop_1
    glass at=0,0,-0.01
      ice angle={pop.turn}
        + BoardSprite collection=big sprite=popsicle-ice-{pop.length} color=#ffffffd8
      repeat i=1..5
        crack{i} inactive at=0,0,-0.01 scale=1,{pop.stretch} angle={pop.turn}
          + BoardSprite collection=big sprite=crack{6-i}
      "popsicle count" inactive at=0,0,-4
        + ParticleView effect=ice_blast_1_layer
    "popsicle count blast" inactive at=0,0,-4
      + ParticleView effect=popsicle_free
