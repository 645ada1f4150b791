# Stands in the place of a form once all is done.
with id= height=400
FormDone inactive bottom pivot=0.5,0 size=496,{height} pos=0,26
  img-tick top size=76,76 pos=0,-52
    + ImageView sprite=cheak-mark keepAspect takesTouches=false
  txt-done top pivot=0.5,1 size=460,{height-216} pos=0,-102
    + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
    + LocaleLabel textId={id}
  use Interface/PillButton name=btn-ok id=ok click=OnOkPressed bottom pos=0,54
