# The front of a daily card; its component shows one of the pictures.
DailyCard size=195,264
  + ImageView sprite=card-front takesTouches=false
  icon1 inactive stretch
    use Interface/PopPicture name=picture sprite=heart-infinite delay=0.2 center size=120,120 pos=0,24
    txt bottom size=150,50 pos=0,48
      + TextView fontSize=40 minFontSize=20 color=#c2276f
  use Interface/DailyPrize name=icon2 sprite=power-9
  use Interface/DailyPrize name=icon3 sprite=power-7
  use Interface/DailyPrize name=icon4 sprite=power-2
  use Interface/DailyPrize name=icon5 sprite=power-8
  use Interface/DailyPrize name=icon6 sprite=power-10
  use Interface/DailyPrize name=icon7 sprite=power-1
  use Interface/DailyPrize name=icon8 sprite=power-6
  use Interface/DailyPrize name=icon9 sprite=power-4
