pineApple layer=8
  + sp2dSprite sprite=pineApple
