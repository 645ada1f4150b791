# Asks before another game's page opens.
RedirectionWarningScreen stretch
  + WindowTransition animatesOnClose
  + WindowRules PausesLevel
  + StoreQuestion bannerImage=Window/banner
  use Interface/Shade
  use Interface/PlainWindow name=Window height=680 id=txt_moreGames click=OnLaterPressed
    banner center size=476,294 pos=0,112
      + ImageView sprite=games-panel takesTouches=false
    rim center size=500,318 pos=0,112
      + ImageView sprite=banner-frame takesTouches=false
    txt-words center size=476,80 pos=0,-84
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txtVisitStoreDesc
    use Interface/PillButton name=btn-yes id=txt_termsYes width=230 height=92 font=46 click=OnYesPressed bottom pos=122,98
    use Interface/PillButton name=btn-later id=txt_termsNo tone=blue width=230 height=92 font=46 click=OnLaterPressed bottom pos=-122,98
