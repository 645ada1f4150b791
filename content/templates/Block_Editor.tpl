# A cell in the level editor: its code is its tag.
Block_Editor layer=8 scale=0.886
  + HitArea size=0.79,0.79
  repeat i=0..4
    picture{i} at=0,0,{i*-0.01}
      + SpriteView size=0.76,0.76 sortingOrder=-8
  Edge inactive at=0.2,0.2,-0.1
    + SpriteView sprite=badge-purple size=0.4,0.4
    txt_Edge at=0,0,-0.01
      + TextView text=1 fontSize=0.3 color=#ffffff
  stickH inactive at=0,-0.395,-0.1 angle=90
    + SpriteView sprite=stick
    txt_path at=0.2,0.13,-0.01 angle=-90
      + TextView fontSize=0.3 color=#ffffff outlineWidth=0.16 outlineColor=#35143f
  stickV inactive at=0.395,0,-0.1
    + SpriteView sprite=stick
    txt_path at=-0.2,0.13,-0.01
      + TextView fontSize=0.3 color=#ffffff outlineWidth=0.16 outlineColor=#35143f
