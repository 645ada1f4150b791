# The result of a won level, with the way on; the window adds what else it offers to its Bottom-Panel.
with component=LevelComplete
WonWindow stretch
  + WindowTransition animatesOnClose
  # What stands beside the window comes and goes with it.
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.08
  + PreparedTween id=1 kind=Fade amount=0 time=0.06 delay=0.22
  + {component} titleText=LevelComplete-Content/MainContent/Top-Panel/Image-Header/Text
      ScoreTitleText=LevelComplete-Content/MainContent/score/caption ScoreText=LevelComplete-Content/MainContent/score/value
      newBest=LevelComplete-Content/MainContent/new-best Confetti=confetti
      star1=LevelComplete-Content/MainContent/star-1 star2=LevelComplete-Content/MainContent/star-2 star3=LevelComplete-Content/MainContent/star-3
      StarTournamentContainer=LevelComplete-Content/MainContent/tournaments/star BlastTournamentContainer=LevelComplete-Content/MainContent/tournaments/blast
      GhostTournamentContainer=LevelComplete-Content/MainContent/tournaments/candy
      confettiSound=popupparticle starSound=starApear MusicClip=LevelCompleteBGSound
  + HardLevelFrame MainContent=LevelComplete-Content/MainContent/frame CloseButton=LevelComplete-Content/MainContent/btn-close
      LevelHeader=LevelComplete-Content/MainContent/Top-Panel/Image-Header badge=LevelComplete-Content/MainContent/txt-hard
      title=LevelComplete-Content/MainContent/Top-Panel/Image-Header/Text
      badgeSparks=LevelComplete-Content/MainContent/txt-hard/sparks
  + SoundSource loop
  use Interface/Shade
  rays center size=1500,1500
    + ImageView sprite=window-rays color=#ffffff66 takesTouches=false
    + PreparedTween autoPlay kind=Turn amount=360 isRelative wholeTurn time=60 ease=Linear loops=-1
    + PreparedTween id=0 kind=Fade amount=0 isFrom time=0.3 ease=Linear
  confetti inactive center size=1,1
    + ParticleView effect="level complete"
    # Its fountains rise beside the window, which is twice as broad in a wide one.
    + OrientedWindow setsScale landscapeScale=2,1,1
  # She cheers on top of the window. In a wide one there is no room for her.
  girl center size=300,440 pos=-165,466
    + OrientedWindow setsScale PortraitScale=0.5,0.5,1 LandscapeScale=0,0,1
    + BobbingSweets
    # She jumps up from behind it.
    + GroupAlpha
    + PreparedTween autoPlay kind=Fade amount=0.001 isFrom time=0.05 delay=0.05
    + PreparedTween autoPlay kind=AnchorMove to=-165,250 isFrom time=0.3 ease=OutBack
    repeat n=1..3
      object{n} center size=84,84 pos=0,-108.3
        + ImageView sprite=Candy_{n*2} takesTouches=false
    Image-Girl center size=300,440 pos=0,-72
      + ImageView sprite=girl-joy keepAspect takesTouches=false
  LevelComplete-Content center size=560,640
    + PreparedTween id=scaleAnim kind=PunchScale to=0.03,0.03,0 time=0.25
    use Interface/Window name=MainContent height=640 stage=292 click=OnCloseButtonPressed
      use Interface/HardMark name=txt-hard
      repeat n=1..3
        star-{n} top size={136+(n-1)*(3-n)*54},{136+(n-1)*(3-n)*54} pos={(n-2)*170},{-176+(n-1)*(3-n)*14} angle={(2-n)*10}
          + ImageView sprite=star-empty takesTouches=false
          glow center size=1,1
          star_levelComplete inactive center size=1,1
            + ParticleView effect="star burst"
          star-active inactive stretch
            + ImageView sprite=star takesTouches=false
      # Points in the tournaments that are running.
      tournaments top size=510,46 pos=0,-282
        + HorizontalLayout align=MiddleCenter spacing=10
        use Interface/EventPoints name=star icon=star-small
        use Interface/EventPoints name=blast icon=trophy
        use Interface/EventPoints name=candy icon=ghost
      score bottom size=496,140 pos=0,232
        + ImageView sprite=row-panel takesTouches=false
        caption top size=380,34 pos=0,-28
          + TextView fontSize=28 minFontSize=16 color=#8a2a5c
          + LocaleLabel
        # While it counts it throbs, between the caption and the edge.
        value bottom pivot=0.5,0.7 size=440,84 pos=0,71
          + TextView fontSize=72 minFontSize=24 equalDigits color=#ffffff outlineWidth=0.08 outlineColor=#c2276f
          + ScoreCountUp
      new-best inactive bottom size=190,54 pos=166,300 angle=6
        + PreparedTween autoPlay kind=Scale to=0,0,1 isFrom time=0.35 delay=1.1 ease=OutBack
        + ImageView sprite=ribbon-tag-red takesTouches=false
        text stretch margin=22,2,22,8
          + TextView fontSize=28 minFontSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#660914
          + LocaleLabel textId=txt_newbest
      Bottom-Panel bottom size=500,110 pos=0,98
        use Interface/PillButton name=btn-next id=txt_next click=OnNextButtonPressed center
        btn-rate inactive right size=80,84 pos=-26,0
          + ImageView sprite=btn-rate
          + Button click=OnRateClick
