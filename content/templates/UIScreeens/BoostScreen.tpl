# The window before a level.
BoostScreen stretch
  + WindowTransition doAnimateOnDespawn removeOnDespawn=false
  + BoostScreen levelTitle=SafeArea/BoostScreen-Content/MainContent/Top-Panel/Image-Header/Text
  use Interface/Shade
  SafeArea stretch
    # No tweens here: the stack sets those of this object anew whenever the window opens.
    BoostScreen-Content center size=560,560
      use Interface/Window name=MainContent height=540 stage=280 click=OnCloseButtonPressed
        Stars-Content top size=440,160 pos=0,-166
          Stars-Back stretch
            repeat n=1..3
              star-{n} center size=120,120 pos={(n-2)*136},{(n-1)*(3-n)*10}
                + ImageView sprite=star-empty takesTouches=false
                star-active stretch
                  + ImageView sprite=star takesTouches=false
        txt-ready bottom size=460,70 pos=0,198
          + TextView fontSize=36 smallestSize=20 wrap color=#8a2a5c
          + LocaleText_uGUI txtID=txt_readyToPlay
        use Interface/PillButton name=btn-play id=txt_play click=OnPlayButtonPressed bottom pos=0,98
