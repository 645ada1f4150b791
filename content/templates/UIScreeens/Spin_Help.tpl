# Explains the wheel.
Spin_Help stretch
  + WindowTransition animatesOnClose
  + SpinHelp
  use Interface/Shade
  use Interface/Window height=620 stage=300 id=txt_spinTitle click=OnClosePressed
    wheel top size=230,232 pos=0,-170
      + ImageView sprite=wheel keepAspect takesTouches=false
      pointer top size=44,64 pos=0,-12
        + ImageView sprite=wheel-pointer keepAspect takesTouches=false
    txt-content bottom size=470,140 pos=0,224
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_spinHelp
    use Interface/PillButton name=btn-ok id=ok click=OnClosePressed bottom pos=0,92
