# Two who play together; what stands between them comes after this.
TwoFriends size=300,150
  left left size=122,122 pos=66,0
    + ImageView sprite=neighbour-12 keepAspect takesTouches=false
  right right size=122,122 pos=-66,0
    + ImageView sprite=neighbour-25 keepAspect takesTouches=false
