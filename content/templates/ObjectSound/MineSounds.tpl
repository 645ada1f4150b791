MineSounds
  + SoundSet Clips=mine_1,mine_2,mine_3,mine_4,mine_5
