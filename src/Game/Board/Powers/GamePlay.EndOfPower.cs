namespace Pelloria.Game;

/// <summary>The end of every power: what it has queued is cleared, the board comes to rest, and no move is taken.</summary>
public partial class GamePlay
{
    public bool isPowerInUseFlag;
}
