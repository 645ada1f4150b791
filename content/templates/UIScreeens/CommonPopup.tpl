# Tells the player something. Title and text are filled in by who opens it.
CommonPopup stretch
  + WindowTransition animatesOnClose
  + CommonPopup titleText=Window/Top-Panel/Image-Header/Text contentText=Window/txt-content
  use Interface/Shade
  use Interface/Window height=600 stage=290
    girl top size=160,232 pos=0,-164
      + ImageView sprite=girl keepAspect takesTouches=false
    txt-content bottom size=470,130 pos=0,230
      + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
    use Interface/PillButton name=btn-ok id=ok click=OnPositivePressed bottom pos=0,98
