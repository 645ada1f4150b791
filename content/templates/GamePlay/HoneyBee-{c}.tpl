# A bee in a jar. When its count is done it flies off and makes honey jars.
HoneyBee-{c} layer=8
  + StateAnimator animations=beeJar
  jar
    + BoardSprite sprite=HoneyBee-{c}
  bee at=0.03,0.05,-0.0005
    + BoardSprite sprite=bee
    bee_blast inactive at=0,0,-0.1
      + ParticleView effect="star burst"
  jar_break inactive at=0,0,-0.1
    + ParticleView effect=matal_glass_break
