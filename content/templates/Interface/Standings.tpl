# The window of a tournament with a list of the best: three of them on a podium, the others below. Its component gets the timer's text
# (Window/time-left/txt-time), the list and what shows while there is none.
with id= title= click=OnCloseButtonClick
use Interface/Window height=930 stage=362 id={id} title="{title}" click={click} pos=0,-50
  podium top size=500,300 pos=0,-180
    use Interface/StandingsPlace name=place-2 place=2 high=103 size=82 pos=-160,0
    use Interface/StandingsPlace name=place-3 place=3 high=89 size=82 pos=160,0
    use Interface/StandingsPlace name=place-1 place=1 high=132 size=98
      crown active
  use Interface/Countdown name=time-left top pos=0,-360
  txt-players inactive bottom size=480,34 pos=0,521
    + TextView fontSize=26 minFontSize=20 color=#8a2a5c
  standings bottom size=512,482 pos=0,259
    + StandingsList PlayerRow=clip/content/own RowTemplate=clip/content/other PinnedRow=own-below Podium=../podium
        GiftBoxImages=gift-gold,gift-silver,gift-wood
    clip stretch
      + ClipArea
      + ScrollView content=content change=PinPlayerRow
      content topwide pivot=0.5,1 size=0,100
        + VerticalLayout spacing=8 align=UpperCenter padding=0,4,0,12
        + ContentFit height
        use Interface/StandingsRow name=other
        use Interface/StandingsRow name=own ground=row-own width=512 inset=7
    fade bottom size=528,62 pos=0,30
      + ImageView sprite=list-fade takesTouches=false
    use Interface/StandingsRow name=own-below ground=row-own width=512 inset=7 bottom pos=0,43
  loading inactive bottom size=96,96 pos=0,280
    + ImageView sprite=spinner takesTouches=false
    + PreparedTween kind=Turn amount=-360 wholeTurn time=1.2 loops=-1 autoPlay ease=Linear
  txt-error inactive bottom size=440,160 pos=0,280
    + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    + LocaleLabel textId=msg_internet
