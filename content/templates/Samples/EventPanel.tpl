# Parts of screens for events: a panel of buttons that is a row only when upright, the offer of a clip beside the board, and the note of a treasure.
EventPanel stretch
  panel center size=420,110 pos=0,180
    + ImageView sprite=window-panel
    + HorizontalLayout align=MiddleCenter spacing=20
    + EventPanelLayout
    use Interface/Placed name=stars p=-110,0 l=-300,200 sp=80,80 sl=80,80
      + ImageView sprite=star keepAspect
    use Interface/Placed name=trophy p=0,0 l=-300,60 sp=80,80 sl=80,80
      + ImageView sprite=trophy keepAspect
    use Interface/Placed name=crown p=110,0 l=-300,-80 sp=80,80 sl=80,80
      + ImageView sprite=crown keepAspect
  offer right size=90,90 pos=-210,15
    + ImageView sprite=gift keepAspect
    + VideoPowerPlace
  treasure center size=420,110 pos=0,-180
    + ImageView sprite=window-panel
    + SeasonTreasureNote text=text
    text stretch margin=20,10,20,14
      + TextView text="A treasure waits at the end." fontSize=28 minFontSize=18 wrap color=#8a2a5c
