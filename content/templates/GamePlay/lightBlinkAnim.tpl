# A lamp of a moving lane in the last move before it runs.
lightBlinkAnim layer=8
  lamp
    + SpriteView sprite=light-enable
    + FrameAnimation animations=lamp clip=Blink autoPlay
