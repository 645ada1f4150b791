using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Collectors that have nothing left to collect are noted for the steps that follow. A collector's child "main" is its
/// number, which goes when it is full.
/// </summary>
public partial class Board
{
    internal const string Number = "main";

    private void FindReadyCollectors()
    {
        HoneyJars.FindReady();
        Honeycombs.FindReady();
        JamSlices.FindReady();
        PretzelJars.FindReady();
        PartyPacks.FindReady();
        Ingredients.FindReady();
        KeysAndLocks.FindReady();
        GiftBoxes.FindReady();
        FruitSlicers.FindReady();
    }

    internal static void NoteReady<T>(List<T> all, List<T> ready, Func<T, bool> isReady) where T : class
    {
        foreach (var one in all)
            if (!(one is SceneObject piece && piece == null) && isReady(one)) ready.AddOnce(one);
    }
}
