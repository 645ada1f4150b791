# The banner of a won level on a wide screen.
"sugar crush landscape" layer=9 center size=640,400
  + WinBanner shouldPickWord mouthwateringPicture=praise-mouthwatering scrumptiousPicture=praise-scrumptious
  use GamePlay/WinBanner name=Image-Tag-Bg
