# A lamp of a moving lane in the last move before it runs.
lightBlinkAnim layer=8
  lamp
    + SpriteView sprite=light-enable sortingOrder=-9
    + FrameAnimation animations=lamp clip=Blink autoPlay
