namespace Pelloria.Game;

/// <summary>Clouds ("parachutes") over cells.</summary>
public partial class GamePlay
{
    public void CollectParachute(BlockManager block)
    {
    }
}
