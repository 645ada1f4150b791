# A cell on which sticks are put in the level editor.
StickBlock_Editor layer=8 scale=0.886
  + HitArea size=0.79,0.79
  tile
    + SpriteView sprite=bgBox1 size=0.76,0.76 sortingOrder=-8
  stickH inactive at=0,-0.395,-0.1 angle=90
    + SpriteView sprite=stick
    txt_path at=0.2,0.13,-0.01 angle=-90
      + TextView fontSize=0.3 color=#ffffff outlineWidth=0.16 outlineColor=#35143f
  stickV inactive at=0.395,0,-0.1
    + SpriteView sprite=stick
    txt_path at=-0.2,0.13,-0.01
      + TextView fontSize=0.3 color=#ffffff outlineWidth=0.16 outlineColor=#35143f
