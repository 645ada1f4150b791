# A gift that waits on a level of the map.
with kind=Wood,Silver,Gold,ThemeReward
LevelGiftBox_{kind} size=56,60
  + LevelGiftButton
  + ImageView sprite=gift keepAspect takesTouches=false
