# A big worm with up to eight hearts.
Pink_BigWorm_8 layer=8
  + BigWorm
  use Figures/BigWorm name=figure at=-0.1,0.08
  use Figures/Hearts name=hearts at=-0.1,-0.46
  use Figures/Hearts name=hearts2 at=-0.1,-0.65 from=4 to=7
