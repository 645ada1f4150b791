# All interface elements on one screen, for those who build others.
Elements
  + Canvas match=0.5
  + ElementsShow
  back stretch pos=0,0,900
    + ImageView color=#5f7fa8 takesTouches=false
  said topwide size=-40,50 pos=0,-50
    + TextView text="Press something" fontSize=26 smallestSize=12 outlineWidth=0.12 outlineColor=#20324d
  buttons top size=600,90 pos=0,-130
    + HorizontalLayout spacing=16 align=MiddleCenter
    repeat word=Play,Shop,Late
      btn-{word} size=160,70
        + ImageView color=#58b947
        + Button click=OnButton
        label stretch
          + TextView text={word} fontSize=30 outlineWidth=0.12 outlineColor=#1d5a16
  switches top size=600,80 pos=0,-220
    + HorizontalLayout spacing=40 align=MiddleCenter
    toggle size=60,60
      + ImageView color=#20324d
      + Toggle mark=mark isOn change=OnSwitch
      mark size=36,36
        + ImageView color=#ffd23e
    slider size=300,24
      + ImageView color=#20324d
      + Slider max=10 wholeNumbers handle=handle bar=bar change=OnSlide
      bar lefttall size=0,0
        + ImageView color=#ff8a1e
      handle size=44,44
        + ImageView color=#ffffff
  field top size=420,60 pos=0,-310
    + ImageView color=#ffffff
    + InputField limit=16 label=text hint=hint change=OnName end=OnNameEnd
    text stretch margin=16,0,16,0
      + TextView fontSize=28 color=#20324d align=Left
    hint stretch margin=16,0,16,0
      + TextView text="Your name" fontSize=28 color=#8a9bb5 align=Left
  list top size=560,420 pos=0,-570
    + ImageView color=#3f5b82
    + ClipArea
    + ScrollView content=content change=OnScroll
    content topwide pivot=0.5,1 size=0,100
      + VerticalLayout spacing=10 padding=10 controlWidth expandWidth
      + ContentFit height
      repeat n=1..20
        row-{n} size=540,70
          + ImageView color=#dfe9f7
          + Button click=OnButton
          label stretch
            + TextView text="Row {n}" fontSize=28 color=#20324d
  grid bottom size=560,230 pos=0,140
    + GridLayout cellSize=80,80 spacing=12,12 align=MiddleCenter
    repeat n=1..10
      cell-{n}
        + ImageView color=#f2679a
        + Button click=OnButton
        label stretch
          + TextView text={n} fontSize=30
