# A small oven, on its way to its row.
EMOpenCloseSmall layer=9
  + SpriteView sprite=Pai_Obj
  ice_blast_trail at=0,0,0.01
    + TrailView sprite=fx_trail life=0.4 startWidth=0.3 endColor=#ffffff00
