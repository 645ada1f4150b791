# Ingredients leave the board here.
Fish_Trempoline layer=8
  ingredient_arrow scale=0.65
    + sp2dSprite collection=cell sprite=ingredient_arrow
    + PreparedTween kind=LocalMove to=0,-0.08 isRelative time=0.5 loops=-1 loopKind=PingPong autoPlay
