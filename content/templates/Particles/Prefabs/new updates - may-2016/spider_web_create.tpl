# Threads fly where a web is spun.
spider_web_create layer=8
  + ParticleView effect=spider_web_line
  + DestroyAfterDelay Delay=2
