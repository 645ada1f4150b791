# One kind of reward with its number. Its name is the kind's.
with sprite=gift size=96
RewardIcon inactive size={size},{size*1.06}
  Image stretch
    + ImageView sprite=power-button takesTouches=false
    Image center size={size*0.62},{size*0.62} pos=0,{size*0.1}
      + ImageView sprite={sprite} keepAspect takesTouches=false
    Text bottom size={size-10},{size*0.36} pos=0,{size*0.19}
      + TextView text=1 fontSize={size*0.34} smallestSize=14 color=#ffffff outlineWidth=0.08 outlineColor=#7c1549
