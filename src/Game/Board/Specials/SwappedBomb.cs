using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// A colour bomb that the player has swapped. Most bombs have no colour, and clear that of the sweet they were swapped
/// with. One that looks like a sweet has its colour, and clears both.
/// </summary>
internal static class SwappedBomb
{
    internal static bool HasOwnColour(SceneObject bomb) =>
        bomb.Require<BoardSprite>().Sprite != SpecialLooks.ColourlessBomb;

    /// <summary>
    /// A bomb goes off, swapped or not. From now on it is cleared like a plain sweet, and matches with those of its
    /// colour.
    /// </summary>
    internal static void Defuse(SceneObject bomb)
    {
        bomb.SetKind(PieceKind.Sweet);
        bomb.Name = bomb.PlainName();
    }
}
