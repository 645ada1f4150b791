small_worm_free layer=9
  use Figures/FreeWorm name=figure balls=2 at=-0.2,0 scale=1.15
