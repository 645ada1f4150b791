# The main scene with a button for every screen, for those who make screens.
Screens
  + ScreensDemo list=list/view/content
  use Scenes/MainScene
  list
    + Canvas match=1
    + CanvasScaleHandler
    view bottom size=600,640 pos=0,340
      + ClipArea
      + ScrollView content=content
      content topwide pivot=0.5,1 size=0,100
        + GridLayout cellSize=290,60 spacing=10,10 limit=Columns count=2
        + ContentFit height
        button size=290,60
          + ImageView sprite=small-button-purple
          + Button click=ScreensDemo.OnScreen
          label stretch margin=14,4,14,10
            + TextView fontSize=28 minFontSize=10 outlineWidth=0.12 outlineColor=#3a0d73
