# Friends at a level of the road.
FriendFrame size=60,84
  back center size=60,84 pos=9,4 inactive
    + ImageView sprite=map-pin-blue takesTouches=false
  pin stretch
    + ImageView sprite=map-pin-orange takesTouches=false
  user_fb_Image center size=35,35 pos=0,12
    + ImageView sprite=avatar keepAspect takesTouches=false
  badge topright size=30,30 pos=-2,-4 inactive
    + ImageView sprite=badge-red takesTouches=false
    txt-count stretch
      + TextView fontSize=20 minFontSize=12 color=#ffffff
