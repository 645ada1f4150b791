# Wins in a row: the bar with its three crowns, and what they bring.
TrophyTournament stretch
  + WindowTransition animatesOnClose
  + TrophyTournamentScreen greenBar=Window/bar/fill BarFillParticle=Window/bar/fill/spark Title=Window/Top-Panel/Image-Header/Text MainButtonText=Window/btn-ok/label
      Crowns=Window/bar/crown-1,Window/bar/crown-2,Window/bar/crown-3 RewardRows=Window/powers/1,Window/powers/2,Window/powers/3
      Rules=Window/txt-content StartSound=giftStart BarFillSound=crownRise BarEmptySound=crownFall CrownSound=crownWon
  + SoundSource
  use Interface/Shade
  use Interface/Window height=690 stage=280 id=txt_crownTitle click=OnCloseButtonPressed
    bar top size=470,150 pos=0,-158
      back center size=376,30 pos=-18,-34
        + ImageView sprite=bar takesTouches=false
      fill center size=356,22 pos=-18,-34
        + ImageView sprite=bar-fill-green fill=Horizontal fillAmount=0 takesTouches=false
        spark inactive center size=46,46
          + ImageView sprite=star keepAspect takesTouches=false
      crown-1 center size=92,92 pos=-160,20
        + ImageView sprite=crown-1 keepAspect takesTouches=false
      crown-2 center size=100,100 pos=0,22
        + ImageView sprite=crown-2 keepAspect takesTouches=false
      crown-3 center size=112,112 pos=160,26
        + ImageView sprite=crown keepAspect takesTouches=false
      repeat n=1,3,5
        wins-{n} center size=60,36 pos={n*80-240},-68
          + TextView text={n} fontSize=30 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
    use Interface/Countdown name=time-left top pos=0,-278
      txt-time
        + TrophyTimer
    # Under each crown what it brings: one gift more each time.
    powers bottom size=510,120 pos=0,316
      use Interface/CrownPowers name=1 bottom size=60 width=60 pos=-212,34
      use Interface/CrownPowers name=2 bottom size=60 width=132 pos=-72,34
      use Interface/CrownPowers name=3 bottom size=60 width=204 pos=140,34
      mark-1 top size=50,46 pos=-212,-22
        + ImageView sprite=crown-1 keepAspect takesTouches=false
      mark-2 top size=50,46 pos=-72,-22
        + ImageView sprite=crown-2 keepAspect takesTouches=false
      mark-3 top size=50,46 pos=140,-22
        + ImageView sprite=crown keepAspect takesTouches=false
    txt-content bottom size=480,84 pos=0,206
      + TextView fontSize=28 minFontSize=18 wrap color=#8a2a5c
      + LocaleLabel textId=txt_crownText
    use Interface/PillButton name=btn-ok click=OnOkButtonPressed bottom pos=0,92
