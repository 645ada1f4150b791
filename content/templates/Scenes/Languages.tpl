# For translators: goes through the languages and shows long texts in them, on a window and as they stand in the scene.
Languages
  + Canvas match=0.5
  + SceneLocaleManager
  back stretch pos=0,0,900
    + ImageView color=#fff4e0 takesTouches=false
  cycler top size=440,90 pos=0,-90
    + LanguageCyclerPanel
    content inactive
      + LanguageChangeHandler languageText=name
      + ImageView sprite=row-panel takesTouches=false
      name center size=250,60
        + TextView fontSize=34 minFontSize=18 color=#8a2a5c
      btn-previous left size=70,74 pos=44,0
        + ImageView sprite=btn-back
        + Button click=OnPreviousButtonPressed
      btn-next right size=70,74 pos=-44,0
        + ImageView sprite=btn-next
        + Button click=OnNextButtonPressed
      # Comes with the cycler: it measures itself, and the canvas needs a moment to have its size.
      in-scene center size=10,10 pos=0,-730
        + TextView fontSize=40 color=#c2276f
        + SceneLocaleText TextId=help_bad_bug WrapWidth=3.2
  title top size=640,80 pos=0,-200
    + TextView fontSize=54 minFontSize=24 color=#ffffff outlineWidth=0.08 outlineColor=#7c1549
    + LocaleLabel textId=txt_congratulations
  long top size=600,180 pos=0,-330
    + TextView fontSize=34 minFontSize=18 wrap color=#7a2a8a
    + LocaleLabel textId=txtGDPR_RequestSummaryDesc
  help top size=600,140 pos=0,-500
    + TextView fontSize=34 minFontSize=18 wrap color=#7a2a8a
    + LocaleLabel textId=help_hidden_object
  use Interface/PillButton name=btn-play id=txt_play top pos=0,-640
  # Texts that stand in the scene have a language of their own.
  use Interface/PillButton name=btn-scene-language text="Next language" tone=blue width=290 height=84 font=36 top pos=-155,-960
      click=SceneLocaleManager.ChangeToNextLocale
  use Interface/PillButton name=btn-own-words text="Own words" tone=blue width=290 height=84 font=36 top pos=155,-960
      click="in-scene.SetText(Sweets for everybody on the map)"
  use Interface/PillButton name=btn-break text="Break them" tone=blue width=290 height=84 font=36 top pos=155,-1060
      click=in-scene.BreakBefore(2)
