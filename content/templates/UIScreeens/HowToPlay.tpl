# The rules in pictures.
HowToPlay stretch
  + WindowTransition animatesOnClose
  + HowToPlay PageImage=Window/page description=Window/txt-page nextButton=Window/btn-next previousButton=Window/btn-previous
  use Interface/Shade
  use Interface/Window height=640 stage=440 id=txt_howToPlay click=OnClose
    page top size=400,350 pos=0,-246
      + ImageView keepAspect
    txt-page bottom size=296,150 pos=0,110
      + TextView fontSize=30 minFontSize=18 wrap color=#8a2a5c
      + LocaleLabel
    btn-previous bottom size=88,92 pos=-206,108
      + ImageView sprite=btn-back
      + Button click=OnPreviousButtonPressed
    btn-next bottom size=88,92 pos=206,108
      + ImageView sprite=btn-next
      + Button click=OnNextButtonPressed
