# Behind the last land: more will come.
ComingSoon stretch
  + WindowTransition animatesOnClose
  + ComingSoon
  use Interface/Shade
  use Interface/Window height=580 stage=320 id=txt_comingSoonTitle
    girl top size=164,238 pos=0,-180
      + ImageView sprite=girl-joy keepAspect takesTouches=false
    cloud-left top size=190,120 pos=-150,-250
      + ImageView sprite=map-cloud-1 keepAspect takesTouches=false
    cloud-right top size=210,130 pos=140,-254
      + ImageView sprite=map-cloud-2 keepAspect takesTouches=false
    txt-content bottom size=460,80 pos=0,204
      + TextView fontSize=32 minFontSize=20 wrap color=#8a2a5c
      + LocaleLabel textId=txt_comingSoonText
    use Interface/PillButton name=btn-ok id=ok click=OnPositivePressed bottom pos=0,92
