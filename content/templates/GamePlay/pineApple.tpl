pineApple layer=8
  + BoardSprite sprite=pineApple
