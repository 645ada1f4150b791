# A honey jar. Its lid opens while sweets of its colour come.
Candy_{c}_Blast layer=8
  + BoardSprite sprite=honeyjar-{c}
  + StateAnimator animations=honeyJar
  honey_comb_jarTop_anim_f at=0,0.237,-0.01
    + BoardSprite sprite=honeylid-{c}
    + StateAnimator animations=jarLid
    + JarLid
