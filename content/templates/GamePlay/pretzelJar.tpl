# A jar for pretzels. Its lid opens while one comes.
pretzelJar layer=8
  jar-1 at=0,0.42
    + sp2dSprite sprite=jar-2
    + StateAnimator animations=pretzelJar
    jarFill inactive
      + sp2dSprite sprite=jarFill
    jar-cap at=0,0.2,-0.01 scale=0.9
      + sp2dSprite sprite=jar-cap
      + StateAnimator animations=jarLid
      + Honey_jar
