# The five leagues side by side: those below the player's are ticked, their own shines, those above are locked.
with size=80
LeagueLadder size={size*5+64},{size*1.4}
  + HorizontalLayout align=MiddleCenter spacing=12
  + LeagueIcons LeagueContainer=.
  repeat league=Bronze,Silver,Gold,Emerald,Ruby
    Container-{league} size={size},{size*1.1}
      img-current inactive center size={size*1.9},{size*1.9}
        + ImageView sprite=window-rays takesTouches=false
      img-league stretch
        + ImageView sprite=league-locked keepAspect takesTouches=false
      img-checkMark inactive bottomright size={size*0.46},{size*0.44} pos=-8,10
        + ImageView sprite=cheak-mark takesTouches=false
