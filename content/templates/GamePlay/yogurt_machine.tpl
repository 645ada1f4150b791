# Makes ice-cream cups. The red light tells that the next move brings one; the glass (mask) is away while a cup comes out.
yogurt_machine layer=8
  + StateAnimator animations=machine
  + IceCreamColour iceCreamPicture=cup/cream pictures=machine-cream1,machine-cream2,machine-cream3,machine-cream4,machine-cream5,machine-cream6,machine-cream7
        particles=puff effects=ice_cream_puff_1,ice_cream_puff_2,ice_cream_puff_3,ice_cream_puff_4,ice_cream_puff_5,ice_cream_puff_6,ice_cream_puff_7
  body
    + SpriteView sprite=machine-body
  cup at=0,-0.111
    cream at=0,0.087
      + SpriteView sprite=machine-cream7
    + SpriteView sprite=machine-cup
  mask at=0,-0.047
    + SpriteView sprite=machine-door
  puff inactive at=0,-0.05,-1
    + HideAfterDelay Delay=1
    + ParticleView effect=ice_cream_puff_1
  img-red-light inactive at=0.205,0.284
    + SpriteView sprite=fx_glow color=#ff3a2a size=0.4,0.4
    + FrameAnimation animations=machine clip=Blink autoPlay
    lamp
      + SpriteView sprite=machine-lamp color=#ff5a4a
