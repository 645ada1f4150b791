# Ingredients leave the board here. Of all arrows one at a time lights up.
Fish_Trempoline layer=8
  ingredient_arrow inactive at=0,0,-0.01
    + HideAfterDelay Delay=1.9
    + FrameAnimation animations=exitArrow clip=Light autoPlay
    arrow scale=0.8
      + BoardSprite collection=cell sprite=ingredient_arrow sortingOrder=-9
  mark scale=0.65
    + BoardSprite collection=cell sprite=ingredient_arrow sortingOrder=-9 color=#eceaffb0
