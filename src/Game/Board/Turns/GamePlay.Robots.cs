namespace Pelloria.Game;

/// <summary>Jelly monsters on their way out.</summary>
public partial class GamePlay
{
    /// <summary>Those that stand before their saucer laugh now and then.</summary>
    public void robotLaughProcess()
    {
    }
}
