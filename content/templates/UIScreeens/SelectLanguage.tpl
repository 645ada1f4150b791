# All languages that the game speaks, each in its own words.
SelectLanguage stretch
  + WindowTransition animatesOnClose
  + LanguageSelection languagePanel=Window/languages languageButtonTemplate=Window/language
  use Interface/Shade
  use Interface/PlainWindow name=Window height=700 id=txt_language click=OnCloseButtonPressed
    languages top size=500,530 pos=0,-380
      + GridLayout cellSize=244,80 spacing=10,10 limit=Columns count=2
    language inactive size=244,80
      + ImageView sprite=row-panel
      + Button click=OnLanguageSelected
      Text-LangName left size=168,60 pos=102,0
        + TextView fontSize=30 minFontSize=18 color=#8a2a5c align=Left
      Toggle right size=44,44 pos=-32,0
        + ImageView sprite=tick-box takesTouches=false
        + Toggle mark=img-checkmark
        + GroupAlpha takesTouches=false
        img-checkmark inactive size=38,38
          + ImageView sprite=cheak-mark takesTouches=false
