# A power on a daily card, and how many.
with sprite=power-1
DailyPrize inactive stretch
  use Interface/PopPicture name=picture sprite={sprite} delay=0.2 center size=120,120 pos=0,24
  txt bottom size=150,50 pos=0,48
    + TextView fontSize=44 minFontSize=20 color=#c2276f
