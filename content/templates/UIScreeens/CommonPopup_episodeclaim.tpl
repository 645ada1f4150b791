# A treasure can be claimed with a connection only.
CommonPopup_episodeclaim stretch
  + WindowTransition animatesOnClose
  + ClaimOfflineNotice
  use Interface/Shade
  use Interface/Window height=600 stage=290 id=txt_error click=OnClosePressed
    girl top size=160,232 pos=0,-164
      + ImageView sprite=girl-sad keepAspect takesTouches=false
    txt-content bottom size=470,130 pos=0,230
      + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_claimOffline
    use Interface/PillButton name=btn-ok id=ok click=OnPositivePressed bottom pos=0,98
