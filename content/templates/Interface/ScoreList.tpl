# A list of the best in which the player's row climbs to its new place.
with icon=star delay=2 height=552
ScoreList size=512,{height}
  + StandingsList PlayerRow=clip/content/own RowTemplate=clip/content/other PinnedRow=own-below
  + StandingsClimb scroll=clip confetti=confetti startDelay={delay} stepUpSound=wheelTick winSound=crownWon normalSound=bonusReached
  + SoundSource
  clip stretch margin=0,0,0,7
    + ClipArea
    + ScrollView content=content change=PinPlayerRow
    content topwide pivot=0.5,1 size=0,100
      + VerticalLayout spacing=8 align=UpperCenter padding=0,4,0,12
      + ContentFit height
      use Interface/ScoreRow name=other icon={icon}
      use Interface/ScoreRow name=own ground=row-own width=512 inset=7 icon={icon}
  fade bottom size=528,60 pos=0,32
    + ImageView sprite=list-fade takesTouches=false
  use Interface/ScoreRow name=own-below ground=row-own width=512 inset=7 icon={icon} bottom pos=0,43
  confetti inactive center size=1,1
    + ParticleView effect=victory
