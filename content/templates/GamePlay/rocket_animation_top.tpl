rocket_animation_top layer=8
  + sp2dSprite collection=cell sprite=rocket_animation_top
  jelly_monster_in inactive
  rocket-small inactive
  blueLight inactive
