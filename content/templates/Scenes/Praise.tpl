# The words of praise, as they pop up over the board.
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
