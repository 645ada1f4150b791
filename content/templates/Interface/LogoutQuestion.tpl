# Asks before a player logs out.
LogoutQuestion stretch
  use Interface/Shade
  use Interface/Window height=620 stage=290 id=txt_logout click=OnCloseButtonPressed
    girl top size=160,232 pos=0,-164
      + ImageView sprite=girl-sad keepAspect takesTouches=false
    txt-desc bottom size=470,90 pos=0,264
      + TextView fontSize=30 minFontSize=18 wrap color=#8a2a5c
      + LocaleLabel textId=txt_logoutDesc
    use Interface/PillButton name=btn-stay id=txt_stay click=OnCancelButtonPressed bottom pos=0,164
    use Interface/PillButton name=btn-logout id=txt_logout tone=grey click=OnDisconnectButtonPressed bottom pos=0,62 width=300 height=72 font=32
