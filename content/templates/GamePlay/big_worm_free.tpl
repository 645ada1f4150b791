big_worm_free layer=9
  use Figures/FreeWorm name=figure at=-0.3,0 scale=1.3
