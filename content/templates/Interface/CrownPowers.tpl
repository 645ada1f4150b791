# What a crown brings to the next level.
with size=64 width=160
CrownPowers size={width},{size*1.16}
  + HorizontalLayout align=MiddleCenter spacing=6
  + RewardStrip
  use Interface/RewardIcon name=Stripe sprite=Candy_1_Stripe_Up size={size}
  use Interface/RewardIcon name=Bomb sprite=Candy_3_Wrapper size={size}
  use Interface/RewardIcon name=RocketBoxPower sprite=Candy_4_SqM size={size}
  use Interface/RewardIcon name=Rainbow sprite=power-7 size={size}
  use Interface/RewardIcon name=OneMove sprite=moves-1 size={size}
  use Interface/RewardIcon name=ThreeMove sprite=power-8 size={size}
  use Interface/RewardIcon name=FiveMove sprite=moves-5 size={size}
