# For those who make the game: what lies behind the door, and switches for it. Chapters are made from the first tab, lines from the first line.
Developer stretch
  + DeveloperPanel
  ground stretch
    + ImageView color=#1d1330f0
  tabs topwide size=0,152 pos=0,-80
    + GridLayout cellSize=104,34 spacing=5,5 padding=8 limit=Columns count=5
    template inactive size=86,34
      + ImageView color=#5a4a7a
      + Button click=OnTab
      label stretch margin=4,2,4,4
        + TextView fontSize=22 minFontSize=12 color=#ffffff richText=false
  btn-close topright size=56,58 pos=-36,-32
    + ImageView sprite=btn-close
    + Button click=OnClose
  view stretch margin=12,162,12,12
    + ClipArea
    + ScrollView content=content
    content topwide pivot=0.5,1 size=0,100
      + VerticalLayout spacing=4 padding=4 controlWidth expandWidth
      + ContentFit height
      template inactive size=100,40
        + ImageView color=#ffffff14 takesTouches=false
        label stretch margin=10,2,130,4
          + TextView fontSize=22 minFontSize=13 color=#efe6ff align=Left wrap richText=false
        press right size=120,34 pos=-64,0
          + ImageView color=#8a63e8
          + Button click=OnPress
          label stretch margin=4,1,4,3
            + TextView fontSize=21 minFontSize=12 color=#ffffff richText=false
