# All interface elements on one screen, for those who build others.
Elements
  + Canvas match=1
  + ElementsDemo
  back stretch pos=0,0,900
    + ImageView color=#8fb6dd takesTouches=false
  said topwide size=-40,50 pos=0,-50
    + TextView text="Press something" fontSize=30 minFontSize=12 outlineWidth=0.14 outlineColor=#20324d
  buttons top size=600,90 pos=0,-130
    + HorizontalLayout spacing=16 align=MiddleCenter
    repeat tone=green,orange,blue
      btn-{tone} size=150,72
        + ImageView sprite=button-{tone}
        + Button click=OnButton
        label stretch margin=16,4,16,12
          + TextView text={tone} fontSize=32 minFontSize=16 outlineWidth=0.14 outlineColor=#20324d
    btn-close size=72,72
      + ImageView sprite=btn-close
      + Button click=OnButton
  switches top size=600,80 pos=0,-220
    + HorizontalLayout spacing=40 align=MiddleCenter
    toggle size=60,60
      + ImageView sprite=tick-box
      + Toggle mark=mark isOn change=OnSwitch
      mark size=50,50
        + ImageView sprite=cheak-mark
    slider size=320,30
      + ImageView sprite=slider
      + Slider max=10 wholeNumbers handle=handle bar=bar change=OnSlide
      bar
        + ImageView sprite=slider-fill
      handle size=52,52
        + ImageView sprite=knob
  use Interface/TextField name=field hint="Your name" change=OnName width=420 top pos=0,-310
    ~ InputField maxLength=16 end=OnNameEnd
  use Interface/TextField name=secret hint=Password secret=true change=OnName width=280 top pos=-150,-390
  use Interface/DropDown name=kind change=OnKind width=280 list=250 top pos=150,-390
    ~ DropDown options="Choose one,Bug,Idea,Praise,Question,Something else"
  list top size=580,350 pos=0,-620
    + ImageView sprite=window-panel
    view stretch margin=12
      + ClipArea
      + ScrollView content=content change=OnScroll
      content topwide pivot=0.5,1 size=0,100
        + VerticalLayout spacing=8 padding=8 controlWidth expandWidth
        + ContentFit height
        repeat n=1..20
          row-{n} size=100,80
            + ImageView sprite=row-panel
            + Button click=OnButton
            label stretch margin=20,0,20,0
              + TextView text="Row {n}" fontSize=30 color=#5a3a78 align=Left
            btn-go right size=52,52 pos=-46,0
              + ImageView sprite=btn-next
              + Button click=OnButton
  grid bottom size=580,230 pos=0,140
    + GridLayout cellSize=88,88 spacing=10,10 align=MiddleCenter
    repeat n=1..10
      power-{n}
        + ImageView sprite=power-{n} keepAspect
        + Button click=OnButton
