# A big worm with up to four hearts.
Pink_BigWorm_4 layer=8
  + BigWorm
  use Figures/BigWorm name=figure at=-0.1,0.08
  use Figures/Hearts name=hearts at=-0.1,-0.62
