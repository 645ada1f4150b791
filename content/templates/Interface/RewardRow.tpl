# Rewards side by side. Its component shows those that are asked for, in their order.
with size=104
RewardRow size=500,{size*1.16}
  + HorizontalLayout align=MiddleCenter spacing=12
  + RewardStrip
  use Interface/RewardIcon name=BombPower sprite=power-1 size={size}
  use Interface/RewardIcon name=HammerPower sprite=power-2 size={size}
  use Interface/RewardIcon name=FillTray sprite=power-4 size={size}
  use Interface/RewardIcon name=RocketPower sprite=power-5 size={size}
  use Interface/RewardIcon name=RocketBoxPower sprite=power-6 size={size}
  use Interface/RewardIcon name=Rainbow sprite=power-7 size={size}
  use Interface/RewardIcon name=PlusThreeMoves sprite=power-8 size={size}
  use Interface/RewardIcon name=Rocket sprite=power-9 size={size}
  use Interface/RewardIcon name=BombStripe sprite=power-10 size={size}
  use Interface/RewardIcon name=CookieKid sprite=power-11 size={size}
  use Interface/RewardIcon name=Coin sprite=coins size={size}
  use Interface/RewardIcon name=InfiniteLife sprite=heart-infinite size={size}
