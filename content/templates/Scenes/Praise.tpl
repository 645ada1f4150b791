# The words of praise, as they pop up over the board. A tap on the lowest says how ice cream tastes.
Praise
  + Canvas match=0.5
  back pos=0,0,900
    + ImageView sortingOrder=-100
    + Backdrop picture=bg-map
  use UIScreeens/satisfaction_text name=first pos=0,340
    ~ PraisePopup praiseKind=sweet
  use UIScreeens/satisfaction_text name=second pos=0,0
    ~ PraisePopup praiseKind=yummy
  use UIScreeens/satisfaction_text name=third pos=0,-340
    ~ PraisePopup praiseKind=delicious
  taste size=560,80 pos=0,-510
    + TextView text="Taste it!" fontSize=50 minFontSize=24 color=#ffffff outlineWidth=0.08 outlineColor=#7c1549
    + TasteWord text=.
    + Button click=Say
