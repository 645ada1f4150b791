FrozenFruit layer=8
  + SpriteView sprite=FrozenFruit1
  + TemplateSprites sprites=FrozenFruit1,FrozenFruit2,FrozenFruit3
