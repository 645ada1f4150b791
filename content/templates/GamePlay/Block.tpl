# A cell. Jelly lies under the sweets, covers over them.
Block layer=8
  + HitArea size=0.79,0.79
  root
    Jelly_Inner inactive
      + BoardSprite collection=cell sortingOrder=-5
    Jelly_Outer inactive at=0,0,-0.5
      + BoardSprite collection=cell
    # Chosen with the mouse: light behind the sweet.
    selection inactive at=0,0,-0.05
      + SpriteView sprite=cell-chosen sortingOrder=-4
