# A bear under two layers of paper over two cells. Its middle is that of a run of three cells: its first piece lies half a cell below.
HiddenObjBoss2 layer=8
  root at=0,-0.385
    candylayer at=0,-0.395
      + BoardSprite sprite=HiddenObjBoss2 sortingOrder=-8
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
        + BoardSprite collection=cell sprite=wrap-bottom-mint sortingOrder=-7
        wrapper inactive at=0,0,-0.1
          + ParticleView effect=paper_scrap-mint
    layer1 at=0,0,-0.02
      0
        + BoardSprite collection=cell sprite=wrap-top-cream sortingOrder=-6
        wrapper inactive at=0,0,-0.1
          + ParticleView effect=paper_scrap-cream
      1 at=0,-0.79
        + BoardSprite collection=cell sprite=wrap-bottom-cream sortingOrder=-6
        wrapper inactive at=0,0,-0.1
          + ParticleView effect=paper_scrap-cream
