# A jar for pretzels. Its lid opens while one comes.
pretzelJar layer=8
  jar-1 at=0,0.42
    + BoardSprite sprite=jar-2
    + StateAnimator animations=pretzelJar
    jarFill inactive
      + BoardSprite sprite=jarFill
    jar-cap at=0,0.2,-0.01 scale=0.9
      + BoardSprite sprite=jar-cap
      + StateAnimator animations=jarLid
      + JarLid
