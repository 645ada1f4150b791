namespace Pelloria.Game;

/// <summary>Collector jars.</summary>
public partial class GamePlay
{
    /// <summary>A strike takes one off the count of a jar.</summary>
    public void reduceHCCountInHammer(BlockManager block)
    {
    }
}
