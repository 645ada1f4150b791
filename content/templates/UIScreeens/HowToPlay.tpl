# The rules in pictures.
HowToPlay stretch
  + WindowTransition doAnimateOnDespawn
  + HowToPlay _imgToSet=Window/page description=Window/txt-page nextButton=Window/btn-next previousButton=Window/btn-previous
  use Interface/Shade
  use Interface/Window height=650 id=txt_howToPlay click=OnClose
    back top size=490,372 pos=0,-276
      + ImageView sprite=window-panel-pink
    page top size=410,358 pos=0,-276
      + ImageView keepAspect
    txt-page bottom size=340,130 pos=0,98
      + TextView fontSize=30 smallestSize=18 wrap color=#8a2a5c
      + LocaleText_uGUI
    btn-previous bottom size=88,88 pos=-218,98
      + ImageView sprite=btn-back
      + Button click=OnPreviousButtonPressed
    btn-next bottom size=88,88 pos=218,98
      + ImageView sprite=btn-next
      + Button click=OnNextButtonPresed
