# Offers to play on after a loss. n, b and l are the blocks with goals, with the boss, and for long lists: height, stage and pivot.
with variant=Rescue nh=562 ns=260 np=0.473 bh=562 bs=260 bp=0.52 lh=352 ls=0 lp=0.531 lt=84
RescueScreen stretch tag={variant}
  + WindowTransition animatesOnClose
  + RescueScreen TitleBar=MainContent/Tital LifeButton=MainContent/last-life puffSound=icon_Puff_Sound
      EventStrip="MainContent/Scroll View" AllEventRows="MainContent/Scroll View/Viewport/Content"
      UsualBlock=MainContent/Content BossBlock=MainContent/Content-Boss ManyLeftBlock=MainContent/Content-withOutObj
  + SoundSource clip=RescueBGSound loop
  use Interface/Shade
  MainContent stretch
    # Ribbon, events and coins come and go with the window.
    + GroupAlpha
    + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.08
    + PreparedTween id=1 kind=Fade amount=0 time=0.06 delay=0.22
    # Its lower edge lies behind the window.
    "Scroll View" inactive center size=560,184
      + PreparedTween id=0 kind=Scale to=0.6,0.6,1 isFrom time=0.35 ease=OutBack
      + PreparedTween id=1 kind=Scale to=0.2,0.2,1 time=0.28 ease=InBack
      + ImageView sprite=window-panel takesTouches=false
      Viewport center size=540,86
        + ClipArea
        + ScrollView content=Content
        Content center size=540,86
          + HorizontalLayout align=MiddleCenter spacing=8
          Trophy inactive size=96,84
            + PreparedTween id=LooseEvent kind=Scale to=0,0,1 time=0.25 ease=InBack
            bg stretch
              + ImageView sprite=stage-card takesTouches=false
              use Interface/Crowns name=Trophy center scale=0.5
              use Interface/CountMark name=lost tone=red text=– topright size=34,36 pos=-12,-14
          use Interface/EventAtStake name=Ghost icon=ghost
          use Interface/EventAtStake name=Star icon=star-small
          use Interface/EventAtStake name=Blast icon=trophy
          Gift inactive size=96,84
            + PreparedTween id=LooseEvent kind=Scale to=0,0,1 time=0.25 ease=InBack
            bg stretch
              + ImageView sprite=stage-card takesTouches=false
              GiftBoxes stretch
                Wood inactive center size=66,66
                  + ImageView sprite=gift-wood keepAspect takesTouches=false
                Silver inactive center size=66,66
                  + ImageView sprite=gift-silver keepAspect takesTouches=false
                Gold inactive center size=66,66
                  + ImageView sprite=gift-gold keepAspect takesTouches=false
              use Interface/CountMark name=lost tone=red text=– topright size=34,36 pos=-12,-14
          use Interface/EventAtStake name=5_Level icon=chest
    use Interface/RescueContent name=Content height={nh} stage={ns} pivot=0.5,{np}
      Top-Content top size=520,{ns-60} pos=0,{-(ns+24)/2}
        Comman-Content stretch
          Objectives-Content stretch
            + HorizontalLayout align=MiddleCenter spacing=10
            girl size=104,174
              + ImageView sprite=girl-sad keepAspect takesTouches=false
            Objective_Template inactive size=88,112
              + ImageView sprite=stage-card takesTouches=false
              Image center size=78,58 pos=0,18
                + ImageView ignoreMargin takesTouches=false
              Text center size=80,40 pos=0,-32
                + TextView fontSize=36 minFontSize=16 color=#4c1d95
              img-status center size=40,40 pos=0,-32
                + ImageView keepAspect takesTouches=false
        Trophy-Content inactive stretch
          use Interface/Crowns name=Trophy center pos=0,26
          txt-crown bottom size=480,40 pos=0,26
            + TextView fontSize=32 minFontSize=16 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
            + LocaleLabel textId=txt_crownAtStake
        5-Level-Content inactive stretch
          use Interface/TournamentStrip name=Level-Back center
    use Interface/RescueContent name=Content-Boss height={bh} stage={bs} pivot=0.5,{bp} inactive
      BossContainer top size=520,{bs-60} pos=0,{-(bs+24)/2}
        img-boss center size=180,200 pos=-80,0
          + ImageView sprite=boss keepAspect takesTouches=false
        BossObj center size=1,1 pos=100,0
        txt-health center size=200,60 pos=110,0
          + TextView fontSize=48 minFontSize=20 color=#ffffff outlineWidth=0.08 outlineColor=#3d1a86
    use Interface/RescueContent name=Content-withOutObj height={lh} stage={ls} text={lt} pivot=0.5,{lp} inactive
      stage-back inactive
    Tital center size=440,92
      + PreparedTween id=0 kind=Scale to=0.6,0.6,1 isFrom time=0.35 ease=OutBack
      + PreparedTween id=1 kind=Scale to=0.2,0.2,1 time=0.28 ease=InBack
      + ImageView sprite=ribbon-flat takesTouches=false
      Text-title stretch margin=62,4,62,12
        + TextView fontSize=52 minFontSize=24 color=#ffffff outlineWidth=0.08 outlineColor=#7c1549 shadowColor=#7c1549
        + LocaleLabel textId=txt_outmoves
    last-life inactive topleft size=196,56 pos=130,-50
      + ImageView sprite=counter takesTouches=false
      heart left size=52,48 pos=16,1
        + ImageView sprite=heart takesTouches=false
      text stretch margin=46,2,14,6
        + TextView fontSize=28 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
        + LocaleLabel textId=txt_lastLife
    purse topright size=180,54 pos=-120,-50
      + CoinLabel coinsText=value
      + ImageView sprite=counter takesTouches=false
      coin left size=56,56 pos=16,2
        + ImageView sprite=coin takesTouches=false
      value stretch margin=46,0,12,4
        + TextView text=0 fontSize=32 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#3d1247
