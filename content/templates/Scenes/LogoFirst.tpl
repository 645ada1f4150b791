# The game that begins with a logo which moves, and goes on with the menu.
LogoFirst
  use Scenes/MenuFirst name=menu
    game
      Canvas
        MainMenu
          ~ MainMenu enabled=false
          logo
            + MovingLogo
            + PreparedTween autoPlay kind=AnchorMove to=0,260,0 isFrom time=1.4 ease=OutBounce onComplete=OnLanded
