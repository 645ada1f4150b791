# Says that no move is left, while the board is shuffled.
noPossibleMoveText layer=9
  + TextView text="No more moves!" fontSize=0.62 outlineWidth=0.14 outlineColor=#3b2415
  + LocaleLabel textId=txt_nomoves
