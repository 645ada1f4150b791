# A spider lets itself down on its thread.
SpiderCameFromTop layer=9
  + CharacterAnimation character=spider animation=Entry_Animation
  + SpiderOnThread
  + SoundSource
  rope at=0,1.85,0.01
    + SpriteView sprite=spider-thread
  use Figures/Spider name=figure
