# The banner of a won level: rays open, the words jump in, and all shrinks away.
"sugar crush potrait" layer=9 center size=640,400
  + WinBanner shouldPickWord mouthwateringPicture=praise-mouthwatering scrumptiousPicture=praise-scrumptious
  use GamePlay/WinBanner name=Image-Tag-Bg
