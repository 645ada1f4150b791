# The level editor: a board, and before it the windows that the editor draws.
GameEditor
  back size=40,12 pos=0,0,900
    + ImageView color=#efe6f7 takesTouches=false sortingOrder=-50
  board at=0.2,0
    cells
    candies
    objects
    grid
    numbers
  windows
    + SortingGroup plane=10
    + GameEditor CellContainer=/board/cells ThingContainer=/board/candies LargeObjectContainer=/board/objects InnerGridContainer=/board/grid NumberContainer=/board/numbers
    + GuiLayer
  copy
    + SortingGroup plane=11
    + LevelCopyWindow Editor=../windows
