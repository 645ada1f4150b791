# The look of a stripe. Whoever makes the stripe chooses the picture.
HV-Rocket layer=8
  Power
    + BoardSprite sprite=Candy_1_Stripe_Side
