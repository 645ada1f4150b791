# A bad bug, and the egg it hatches from. Code shows the one or the other.
Devil layer=8
  "negative-demon-fly" inactive
    repeat i=-1,1
      wing{i} at={i*0.24},0.02 scale={-i*1.35},1.35
        + SpriteView sprite=devil-wing alpha=0.55
  "negative-demon-move" inactive
    + SpriteView sprite=fx_glow color=#ff5a3a size=1.2,1.2 alpha=0.5
  egg
    + BoardSprite sprite=negative-egg
  body
    eggshell inactive
      + BoardSprite sprite="negative-egg half"
    UpperPart inactive
      + BoardSprite sprite="negative-egg shell"
  use Figures/NegativeBug name="negative bug animation" inactive
  "devil egg break" inactive at=0,0,-0.1
    + ParticleView effect="devil move"
