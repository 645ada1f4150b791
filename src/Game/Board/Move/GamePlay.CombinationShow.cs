namespace Pelloria.Game;

/// <summary>Steps that the combinations of two specials share: how they open, what the player sees, how they clear.</summary>
public partial class GamePlay
{
    /// <summary>How cells are hit: by a match of the player's swap, or by a combination.</summary>
    internal const int ByMatch = 1, ByCombination = 2;
}
