# Places and points, and nothing else.
with height=690 rows=584
Ranking stretch
  + WindowTransition animatesOnClose
  use Interface/Shade
  use Interface/PlainWindow name=Window height={height} id=txt_starTournament click=OnCloseButtonClick
    standings bottom size=512,{rows} pos=0,{rows/2+24}
      + StandingsList PlayerRow=clip/content/own RowTemplate=clip/content/other PinnedRow=own-below GiftBoxImages=gift-gold,gift-silver,gift-wood
      clip stretch
        + ClipArea
        + ScrollView content=content change=PinPlayerRow
        content topwide pivot=0.5,1 size=0,100
          + VerticalLayout spacing=8 align=UpperCenter padding=0,4,0,12
          + ContentFit height
          use Interface/StandingsRow name=other
            Status-Content
              League-Content inactive
          use Interface/StandingsRow name=own ground=row-own width=512 inset=7
            Status-Content
              League-Content inactive
      use Interface/StandingsRow name=own-below ground=row-own width=512 inset=7 bottom pos=0,37
        Status-Content
          League-Content inactive
    loading inactive bottom size=96,96 pos=0,280
      + ImageView sprite=spinner takesTouches=false
      + PreparedTween kind=Turn amount=-360 wholeTurn time=1.2 loops=-1 autoPlay ease=Linear
    txt-error inactive bottom size=440,160 pos=0,280
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=msg_internet
