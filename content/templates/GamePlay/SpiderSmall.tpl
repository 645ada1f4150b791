# A beaten spider curls up and is gone.
SpiderSmall layer=9
  + CharacterAnimation character=spider animation=Death loop=false
  use Figures/Spider name=figure
