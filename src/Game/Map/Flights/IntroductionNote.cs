using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Notes how far a new player has come in the introduction on the map. Other editions go on from there; in this one
/// nothing reads it.
/// </summary>
internal static class IntroductionNote
{
    private const string Key = "IntroAnimation";

    internal static void NoteMapShown() => Settings.SetInt(Key, 1);

    /// <summary>The player has gone on from the map by themselves.</summary>
    internal static void NoteEnd() => Settings.SetInt(Key, 2);
}
