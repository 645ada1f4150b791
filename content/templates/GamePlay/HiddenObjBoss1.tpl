# A bear with its balloon under two layers of paper over three cells; each hit tears the paper of its cell.
HiddenObjBoss1 layer=8
  root
    candylayer at=0,-0.79
      + BoardSprite sprite=HiddenObjBoss1 sortingOrder=-8
      candy_trail inactive at=0,0,0.01
        + ParticleView effect="bee_trail_star"
      candy_release inactive at=0,0,-0.01
        + ParticleView effect="star burst"
    layer2 at=0,0,-0.01
      0
        + BoardSprite collection=cell sprite=wrap-top-mint sortingOrder=-7
        wrapper inactive at=0,0,-0.1
          + ParticleView effect=paper_scrap-mint
      1 at=0,-0.79
        + BoardSprite collection=cell sprite=wrap-middle-mint sortingOrder=-7
        wrapper inactive at=0,0,-0.1
          + ParticleView effect=paper_scrap-mint
      2 at=0,-1.58
        + BoardSprite collection=cell sprite=wrap-bottom-mint sortingOrder=-7
        wrapper inactive at=0,0,-0.1
          + ParticleView effect=paper_scrap-mint
    layer1 at=0,0,-0.02
      0
        + BoardSprite collection=cell sprite=wrap-top-cream sortingOrder=-6
        wrapper inactive at=0,0,-0.1
          + ParticleView effect=paper_scrap-cream
      1 at=0,-0.79
        + BoardSprite collection=cell sprite=wrap-middle-cream sortingOrder=-6
        wrapper inactive at=0,0,-0.1
          + ParticleView effect=paper_scrap-cream
      2 at=0,-1.58
        + BoardSprite collection=cell sprite=wrap-bottom-cream sortingOrder=-6
        wrapper inactive at=0,0,-0.1
          + ParticleView effect=paper_scrap-cream
