# The common window without a stage, for short questions and long lists.
with width=560 height=520 id= title= click=OnClosePressed
use Interface/Window width={width} height={height} stage=0 id={id} title="{title}" click={click}
  stage-back inactive
