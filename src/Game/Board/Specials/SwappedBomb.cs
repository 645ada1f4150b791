using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A colour bomb that the player has swapped: what becomes of it, and which colour it has.</summary>
internal static class SwappedBomb
{
    /// <summary>From now on the bomb is cleared like a plain sweet, and matches with those of its colour.</summary>
    internal static void Defuse(SceneObject bomb)
    {
        bomb.SetKind(PieceKind.Sweet);
        bomb.Name = bomb.PlainName();
    }

    /// <summary>
    /// The usual bomb has no colour, and takes that of its partner. A bomb with another picture takes its own, too.
    /// </summary>
    internal static bool HasOwnColour(SceneObject bomb) =>
        bomb.Require<BoardSprite>().Sprite != SpecialLooks.ColourlessBomb;

    /// <summary>Only noted on the device. Nothing in this edition of the game asks for it.</summary>
    internal static void NoteOwnColour() => Settings.SetInt("RainbowUsedChangedSprite", 1);
}
