# A power on a daily card, and how many.
with sprite=power-1 text=1
DailyPrize inactive stretch
  picture center size=120,120 pos=0,24
    + ImageView sprite={sprite} keepAspect takesTouches=false
  txt bottom size=150,50 pos=0,48
    + TextView text=x{text} fontSize=44 smallestSize=20 color=#c2276f
