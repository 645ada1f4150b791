# The girl asks for a rating. yes and no: what the buttons call.
with yes= no= close=CloseWindow
use Interface/Window height=620 stage=290 id=txt_rateUs click={close}
  img-girl top pivot=0.5,0 size=170,230 pos=0,-279
    + ImageView sprite=girl-joy keepAspect takesTouches=false
    + SwayingObject
  txt-question bottom size=470,90 pos=0,264
    + TextView fontSize=32 minFontSize=20 color=#8a2a5c wrap
    + LocaleLabel textId=txt_rateAsk
  use Interface/PillButton name=btn-rate id=txt_rateYes click={yes} bottom pos=0,166
  use Interface/PillButton name=btn-no id=txt_personalNo click={no} bottom pos=0,62 tone=grey height=72 font=30
