# The board of a level. Its containers stand at the same place: objects change from one to the other as they move.
Board layer=8
  + EffectScale
  pattern
  Cells
  Pieces
  Spares
