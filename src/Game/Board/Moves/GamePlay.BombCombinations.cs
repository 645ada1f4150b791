namespace Pelloria.Game;

/// <summary>A colour bomb swapped with a plain candy or with another colour bomb.</summary>
public partial class GamePlay
{
    /// <summary>A bomb with this picture takes the colour of its partner; any other one has a colour of its own too.</summary>
    internal const string ColourlessBomb = "butterflyMain";

    internal const string BombBlast = "rainbow_blast";
}
