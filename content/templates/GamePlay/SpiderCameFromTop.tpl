# A spider lets itself down on its thread, which is long enough to reach beyond any window.
SpiderCameFromTop layer=9
  + CharacterAnimation character=spider animation=Entry_Animation
  + SpiderOnThread
  + SoundSource
  rope at=0,7.25,0.01
    + SpriteView sprite=spider-thread size=0.05,14
  use Figures/Spider name=figure
