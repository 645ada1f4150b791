# The plane of the services that a phone would bring along: above all windows of the game.
Services survives
  + Canvas match=1
  + CanvasScaleHandler
  + SortingGroup plane=210
