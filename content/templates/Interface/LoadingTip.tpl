# Shown while a level loads: a tip for it, or the picture of its tournament.
LoadingTip stretch
  + LoadingHint TipImage=tip/img-hint TipText=tip/txt-desc fiveLevelTournament=tip/tournament-5 tenLevelTournament=tip/tournament-10 loadingText=tip/text-loading
  + GroupAlpha
  use Interface/LoadingView
  use Interface/Placed name=tip ap=0.5,0.5 al=0.5,0.5 p=0,-40 l=0,-118 sp=520,560 sl=520,560
    + ImageView sprite=window-frame
    stage top size=464,392 pos=0,-224
      + ImageView sprite=tip-stage
    img-hint top size=420,368 pos=0,-224
      + ImageView keepAspect
    txt-desc bottom size=460,96 pos=0,76
      + TextView fontSize=40 minFontSize=18 wrap color=#8a2a5c
    tournament-5 top size=300,280 pos=0,-214 inactive
      + ImageView sprite=chest keepAspect
    tournament-10 top size=300,280 pos=0,-214 inactive
      + ImageView sprite=chest-open keepAspect
    text-loading bottom size=440,80 pos=0,78 inactive
      + TextView fontSize=40 color=#8a2a5c
      + LocaleLabel textId=txt_loading
