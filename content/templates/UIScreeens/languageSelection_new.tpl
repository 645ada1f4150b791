# Offers two languages. Whoever opens it says which.
languageSelection_new stretch
  + WindowTransition animatesOnClose
  + LanguagePrompt DefaultLanguageCode=EN SuggestedLanguageCode=DE
  use Interface/Shade
  use Interface/PlainWindow name=MainContent height=520 id=txt_language click=OnClosePressed
    bottom-content top size=440,220 pos=0,-250
      btn-default top size=420,96 pos=0,-52
        + ImageView sprite=row-panel
        + Button click=OnSelectDefaultLanguage
        Text left size=300,70 pos=176,0
          + TextView fontSize=38 minFontSize=20 color=#8a2a5c align=Left
        img-selected inactive right size=52,52 pos=-44,0
          + ImageView sprite=cheak-mark takesTouches=false
      btn-suggested bottom size=420,96 pos=0,52
        + ImageView sprite=row-panel
        + Button click=OnSelectSuggestedLanguage
        Text left size=300,70 pos=176,0
          + TextView fontSize=38 minFontSize=20 color=#8a2a5c align=Left
        img-selected inactive right size=52,52 pos=-44,0
          + ImageView sprite=cheak-mark takesTouches=false
    use Interface/PillButton name=btn-others id=txt_otherLanguages click=OnSelectOtherLanguages bottom pos=0,80 tone=blue height=80 font=34
