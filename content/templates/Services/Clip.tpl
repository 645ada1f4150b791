# Shows a clip over the whole window. The clips themselves lie in content/clips.
Clip stretch
  + ClipScreen
  + SoundSource clip=GameplayBgSound3 loop volume=0.7
  ground anchors=0.5,0.5,0.5,0.5 size=10000,10000
    + ImageView color=#2a0f4a
  use Clips/Film name=film
  badge topleft size=300,58 pos=170,-46
    + ImageView sprite=counter takesTouches=false
    txt-left stretch margin=20,2,20,6
      + TextView fontSize=28 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#3a0d73
  btn-close topright size=72,76 pos=-52,-48
    + ImageView sprite=btn-close
    + Button click=OnClose
  bar-back bottomwide size=0,14 pos=0,7
    + ImageView color=#00000066 takesTouches=false
    bar stretch
      + ImageView color=#ffcf3a fill=Horizontal fillAmount=0 takesTouches=false
  done inactive bottom size=420,110 pos=0,90
    use Interface/PillButton name=btn-done id=txt_clipDone click=OnClose center
  question inactive stretch
    use Interface/Shade
      ~ WindowShade enabled=false
    use Interface/PlainWindow name=Window height=500 id=txt_clipStopTitle click=OnStay
      txt-question center size=460,110 pos=0,78
        + TextView fontSize=34 minFontSize=20 wrap color=#8a2a5c
        + LocaleLabel textId=txt_clipStop
      use Interface/PillButton name=btn-stay id=txt_clipStay click=OnStay bottom pos=0,192
      use Interface/PillButton name=btn-leave id=txt_clipLeave tone=grey width=300 height=76 font=36 click=OnLeave bottom pos=0,86
