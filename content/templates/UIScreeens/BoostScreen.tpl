# The window before a level.
BoostScreen stretch
  + WindowTransition doAnimateOnDespawn removeOnDespawn=false
  + BoostScreen levelTitle=SafeArea/BoostScreen-Content/MainContent/ribbon/txt-title
  use Interface/Shade
  SafeArea stretch
    # No tweens here: the stack sets those of this object anew whenever the window opens.
    BoostScreen-Content center size=560,560
      MainContent stretch
        + GroupAlpha
        + PreparedTween id=0 kind=Scale to=0.6,0.6,1 isFrom time=0.35 ease=OutBack
        + PreparedTween id=0 kind=Fade amount=0 isFrom time=0.15
        + PreparedTween id=1 kind=Scale to=0.8,0.8,1 time=0.25 ease=InBack
        + PreparedTween id=1 kind=Fade amount=0 time=0.2 delay=0.05
        frame stretch
          + ImageView sprite=window-frame
        Stars-Content top size=440,160 pos=0,-170
          Stars-Back stretch
            repeat n=1..3
              star-{n} center size=110,110 pos={(n-2)*128},0
                + ImageView sprite=star-empty takesTouches=false
                star-active stretch
                  + ImageView sprite=star takesTouches=false
        txt-ready center size=460,80 pos=0,-50
          + TextView fontSize=38 smallestSize=20 wrap color=#8a2a5c
          + LocaleText_uGUI txtID=txt_readyToPlay
        ribbon top size=600,138 pos=0,-9
          + ImageView sprite=ribbon
          txt-title stretch margin=70,6,70,48
            + TextView fontSize=54 smallestSize=22 color=#ffffff outlineWidth=0.14 outlineColor=#7b1850 shadowColor=#7b1850
            + LocaleText_uGUI
        btn-close topright size=80,84 pos=-10,-36
          + ImageView sprite=btn-close
          + Button click=OnCloseButtonPressed
        use Interface/PillButton name=btn-play id=txt_play click=OnPlayButtonPressed width=360 height=104 font=54 bottom pos=0,100
