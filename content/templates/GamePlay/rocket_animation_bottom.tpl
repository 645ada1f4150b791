rocket_animation_bottom layer=8
  + sp2dSprite collection=cell sprite=rocket_animation_bottom
  jelly_monster_in inactive
  rocket-small inactive
  blueLight inactive
