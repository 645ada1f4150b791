# A bag of sweets. Its picture changes as it tears.
candyBag{c} layer=8
  + BoardSprite sprite=candyBag{c}
