# Coins for the first login, on the button that leads there. They vanish once the player has logged in.
LoginGift size=84,44
  + FirstLoginCoins
  + ImageView sprite=ribbon-tag-red
  coin left size=30,30 pos=20,1
    + ImageView sprite=coin keepAspect takesTouches=false
  number right size=48,34 pos=-26,1
    + TextView fontSize=24 color=#ffffff outlineWidth=0.1 outlineColor=#7c1549
