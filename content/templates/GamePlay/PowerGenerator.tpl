# A special under glass. One of the five is shown; breaking the glass frees it.
PowerGenerator layer=8
  + BoardSprite sprite=PowerGenerator
  Power-1 inactive at=0,0.05,-0.01 scale=0.55
    + BoardSprite sprite=Candy_1_Stripe_Up
  Power-2 inactive at=0,0.05,-0.01 scale=0.55
    + BoardSprite sprite=Candy_1_Stripe_Side
  Power-3 inactive at=0,0.05,-0.01 scale=0.55
    + BoardSprite sprite=Candy_1_Wrapper
  Power-4 inactive at=0,0.05,-0.01 scale=0.55
    + BoardSprite sprite=SpecialCandy
  Power-5 inactive at=0,0.05,-0.01 scale=0.5
    + BoardSprite sprite=Candy_1_SqM
  jar_break inactive at=0,0,-0.1
    + ParticleView effect=matal_glass_break
