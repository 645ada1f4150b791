# What stands on a cell in the level editor: its id is its tag.
Candy_Editor layer=10 scale=0.886
  + HitArea size=0.79,0.79
  repeat i=0..4
    picture{i} at=0,0,{i*-0.01}
      + SpriteView size=0.66,0.66 sortingOrder=-7
