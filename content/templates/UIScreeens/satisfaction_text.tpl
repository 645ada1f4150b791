# A word of praise: light opens behind it, it pops up, sways and shrinks away.
satisfaction_text layer=9 center size=640,320
  + PraisePopup wordImage=word
      sweetPictures=praise-sweet,praise-lovely yummyPictures=praise-yummy,praise-tasty
      deliciousPictures=praise-delicious,praise-divine noticePicture=praise-moves
  + StateAnimator animations=praise
  rays center size=700,700
    + ImageView sprite=window-rays takesTouches=false color=#ffffff90
  stars center pos=0,0,-1
    + ParticleView effect=delicious
  word center pos=0,0,-2
    + ImageView sprite=praise-sweet takesTouches=false
    + DrawnWord
