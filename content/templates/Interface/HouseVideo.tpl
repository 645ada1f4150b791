# Plays a video about one of our other games over the whole window.
HouseVideo
  + Canvas match=1
  + CanvasScaleHandler
  + SortingGroup plane=205
  + HouseVideoController playerRoot=MainContent/player view=.
  + HouseVideoView film=MainContent/player/film panel=MainContent/player/panel progressBar=MainContent/player/bar-back/bar
      timerText=MainContent/player/timer closeButton=MainContent/player/btn-close closeQuestion=MainContent/player/question
      endButton=MainContent/player/btn-done
  MainContent stretch
    player inactive stretch
      ground anchors=0.5,0.5,0.5,0.5 size=10000,10000
        + ImageView color=#2a0f4a
      use Clips/Film name=film margin=0,0,0,112
      timer topleft size=420,40 pos=230,-36
        + TextView fontSize=28 minFontSize=18 color=#ffffff align=Left
      btn-close inactive topright size=72,76 pos=-52,-48
        + ImageView sprite=btn-close
        + Button click=OnCloseButtonClicked
      btn-done inactive topright size=72,76 pos=-52,-48
        + ImageView sprite=btn-close
        + Button click=OnCloseButtonClicked
      panel bottomwide pivot=0.5,0 size=0,112
        + HouseVideoPanel icon=icon gameName=name playButton=btn-play
        + ImageView color=#2a0f4a
        icon left size=84,84 pos=62,4
          + ImageView takesTouches=false
        name left size=300,60 pos=264,4
          + TextView fontSize=34 minFontSize=18 color=#ffffff align=Left
        btn-play right size=180,64 pos=-108,4
          + ImageView sprite=small-button-green
          + Button click=OnDownloadButtonClicked
          label stretch margin=10,4,10,12
            + TextView fontSize=32 minFontSize=14 color=#ffffff outlineWidth=0.14 outlineColor=#1d6b2a
            + LocaleLabel textId=txt_play
      bar-back bottomwide size=0,10 pos=0,5
        + ImageView color=#00000066 takesTouches=false
        bar stretch
          + ImageView color=#ffcf3a fill=Horizontal fillAmount=0 takesTouches=false
      question inactive stretch
        use Interface/Shade
        use Interface/PlainWindow name=Window height=500 id=txt_clipStopTitle click=OnKeepWatchingButtonClicked
          txt-question center size=460,110 pos=0,78
            + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
            + LocaleLabel textId=txt_clipStop
          use Interface/PillButton name=btn-stay id=txt_clipStay click=OnKeepWatchingButtonClicked bottom pos=0,192
          use Interface/PillButton name=btn-leave id=txt_clipLeave tone=grey width=300 height=76 font=36 click=OnAskCloseButtonClicked bottom pos=0,86
