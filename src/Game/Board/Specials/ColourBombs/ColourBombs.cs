using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Tells whether a colour bomb has a colour of its own, and defuses it as it goes off.</summary>
internal static class ColourBombs
{
    /// <summary>
    /// A bomb clears the colour of the sweet it is swapped with. One that looked like a sweet would clear its own
    /// colour, too, but nothing makes such a bomb.
    /// </summary>
    internal static bool HasOwnColour(SceneObject bomb) =>
        bomb.Require<BoardSprite>().Sprite != SpecialLooks.ColourlessBomb;

    /// <summary>
    /// Called as a bomb goes off, so that nothing sets it off again. From now on it is cleared like a plain sweet, and
    /// matches with those of its colour.
    /// </summary>
    internal static void Defuse(SceneObject bomb)
    {
        bomb.SetKind(PieceKind.Sweet);
        bomb.Name = bomb.PlainName();
    }
}
