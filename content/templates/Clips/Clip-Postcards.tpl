# Greetings from five lands of the road. Fifteen seconds.
Clip-Postcards stretch
  back center
    + Backdrop picture=bg-menu
  use Clips/Postcard name=card1 n=1 id=clip_land1
  use Clips/Postcard name=card2 n=2 id=clip_land2
  use Clips/Postcard name=card3 n=3 id=clip_land3
  use Clips/Postcard name=card4 n=4 id=clip_land4
  use Clips/Postcard name=card5 n=5 id=clip_land5
  use Clips/Actor name=girl sprite=girl-joy from=13 x=170 y=-190 w=230 h=330
