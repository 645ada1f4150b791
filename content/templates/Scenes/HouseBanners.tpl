# House banners and videos, which no screen of the game asks for.
HouseBanners
  use Scenes/MainScene
  use Interface/HouseBanners name=banners
  use Interface/HouseVideo name=video
