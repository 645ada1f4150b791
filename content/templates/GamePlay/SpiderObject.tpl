# A spider. What it does is in the animation file; the board moves it from cell to cell.
SpiderObject layer=8
  + CharacterAnimation character=spider animation="Idol Spider"
  + Spider
  + SoundSource
  use Figures/Spider name=figure
