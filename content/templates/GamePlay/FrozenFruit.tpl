FrozenFruit layer=8
  + SpriteView sprite=FrozenFruit1
  + SpritesReference spriteCollection=FrozenFruit1,FrozenFruit2,FrozenFruit3
