BigBombSounds
  + SoundSet Clips=pumpkin_splat_Sound,Pumpkin_Dish_Break,Bomb_Blast_Sound
