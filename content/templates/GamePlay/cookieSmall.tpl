# A cookie that jumps out of its jar.
cookieSmall layer=8
  + SpriteView sprite=cookieObjective
