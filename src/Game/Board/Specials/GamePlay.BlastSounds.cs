namespace Pelloria.Game;

/// <summary>What blasts sound like.</summary>
public partial class GamePlay
{
    /// <summary>The next special that is made is heard.</summary>
    public void trophySoundEnabel() => powerGenerated = false;
}
