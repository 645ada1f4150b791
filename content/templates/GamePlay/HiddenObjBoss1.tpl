# A bear with its balloon under two layers of paper over three cells; each hit tears the paper of its cell.
HiddenObjBoss1 layer=8
  + HiddenObjDesign
  root
    candylayer at=0,-0.79
      + sp2dSprite sprite=HiddenObjBoss1 sortingOrder=-8
      candy_trail inactive at=0,0,0.01
        + ParticleView effect="bee_trail_star"
      candy_release inactive at=0,0,-0.01
        + ParticleView effect="star burst"
    layer2 at=0,0,-0.01
      0
        + sp2dSprite collection=cell sprite=wrap-top1 sortingOrder=-7
      1 at=0,-0.79
        + sp2dSprite collection=cell sprite=wrap-middle1 sortingOrder=-7
      2 at=0,-1.58
        + sp2dSprite collection=cell sprite=wrap-bottom1 sortingOrder=-7
    layer1 at=0,0,-0.02
      0
        + sp2dSprite collection=cell sprite=wrap-top7 sortingOrder=-6
      1 at=0,-0.79
        + sp2dSprite collection=cell sprite=wrap-middle7 sortingOrder=-6
      2 at=0,-1.58
        + sp2dSprite collection=cell sprite=wrap-bottom7 sortingOrder=-6
