namespace Pelloria.Game;

/// <summary>Snow grows together with its neighbours.</summary>
public partial class GamePlay
{
    public void setSpriteForAdjecentSnow(BlockManager b, int sideDestroyed)
    {
    }
}
