# There is a newer game. The girl tells of it; the component says where she and the window stand.
GameUpdateScreen stretch
  + WindowTransition animatesOnClose
  + GroupAlpha
  + PreparedTween id=0 kind=Fade amount=0.01 isFrom time=0.08
  + PreparedTween id=1 kind=Fade amount=0 time=0.06 delay=0.22
  + GameUpdateScreen MainContent=MainContent GirlContent=GirlContent Arrow=MainContent/Arrow closeButton=MainContent/Window/btn-close
      updateButton=MainContent/Window/btn-update claimButton=MainContent/Window/btn-claim
      updateNowText=MainContent/Window/txt-content coinsValueText=MainContent/Window/btn-claim/txt-coins
  use Interface/Shade
  MainContent center pivot=0.5,0 size=560,400
    Arrow bottom size=84,92 scale=-1,1
      + ImageView sprite=speech-tail color=#f04a9a takesTouches=false
    use Interface/PlainWindow name=Window height=400 id=txt_updateTitle
      txt-content top size=460,120 pos=0,-150
        + TextView fontSize=32 minFontSize=18 wrap color=#8a2a5c
      use Interface/PillButton name=btn-update id=txt_updateNow click=OnUpdatePressed bottom pos=0,96
      use Interface/Pill name=btn-claim click=OnUpdatePressed inactive bottom size=440,104 pos=0,96
        + HorizontalLayout align=MiddleCenter controlWidth spacing=8 padding=0,0,0,8
        label stretch margin=0,2,0,10
          + LayoutItem maxWidth=270
          + TextView fontSize=44 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c shadowColor=#0d4f1c
          + LocaleLabel textId=txt_claimUpdate
        coin size=54,54
          + LayoutItem preferredWidth=54
          + ImageView sprite=coin takesTouches=false
        txt-coins size=80,60
          + TextView fontSize=40 minFontSize=18 color=#ffffff outlineWidth=0.08 outlineColor=#0d4f1c
  GirlContent center pivot=0.5,0 size=232,340
    + ImageView sprite=girl-joy keepAspect takesTouches=false
