# A hippo who visits with her sweets; nothing in the game calls her yet.
Hippo layer=8
  + StateAnimator animations=hippo
  + HippoVoice
  + SoundSource
  "hippo L leg" at=-0.111,-0.458
    + SpriteView sprite=hippo-leg
  "hippo R leg" at=0.111,-0.458
    + SpriteView sprite=hippo-leg
  "hippo body" at=0,-0.221
    + SpriteView sprite=hippo-body
  "hippo cloth" at=0,-0.284
    + SpriteView sprite=hippo-cloth
  "hippo L hand" at=-0.221,-0.174
    + SpriteView sprite=hippo-hand
  "hippo R hand 1" at=0.221,-0.174
    + SpriteView sprite=hippo-hand flipX
  "hippo ribbin L part" at=0,-0.142
    + SpriteView sprite=hippo-bow
  "hippo ribbin R part" at=0,-0.142
    + SpriteView sprite=hippo-bow flipX
  "hippo ribbin circle" at=0,-0.142
    + SpriteView sprite=hippo-knot
  "hippo face" at=0,0.158
    + SpriteView sprite=hippo-face
  tounge at=0,-0.063
    + SpriteView sprite=hippo-tongue
  "hippo L eye bro" at=-0.095,0.371
    + SpriteView sprite=hippo-brow
  "hippo R eye bro" at=0.095,0.371
    + SpriteView sprite=hippo-brow flipX
  "hippo cap" at=0,0.474
    + SpriteView sprite=hippo-cap
