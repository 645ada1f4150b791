# Told once, to whoever holds gold: what a lost level costs.
Trophy_Loss stretch
  + WindowTransition animatesOnClose
  + StreakWarning
  + SoundSource
  use Interface/Shade
  use Interface/Window height=600 stage=280 id=txt_crownLossTitle click=OnCloseButtonPressed
    crown top size=170,170 pos=0,-154
      rays center size=290,290
        + ImageView sprite=window-rays color=#ffffff88 takesTouches=false
      picture stretch
        + ImageView sprite=crown keepAspect takesTouches=false
    txt-content bottom size=470,112 pos=0,224
      + TextView fontSize=30 minFontSize=18 wrap color=#8a2a5c
      + LocaleLabel textId=txt_crownLossText
    use Interface/PillButton name=btn-ok id=ok click=OnOkButtonPressed bottom pos=0,92
