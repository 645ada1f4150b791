# The light round a rocket that makes a wrapper.
plus_rocket+bomb layer=9
  + sp2dSprite sprite=fx_glow color=#fff0a0 alpha=0.7
