using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Finds the collectors that are full, and other things that are ready to go. The steps of the cascade that follow take
/// them away.
/// </summary>
public partial class Board
{
    /// <summary>
    /// The part of a collector that shows how many sweets it still needs. It is taken away when the collector is full.
    /// </summary>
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

    /// <param name="ready">Gets those that are ready, each once.</param>
    internal static void NoteReady<T>(List<T> all, List<T> ready, Func<T, bool> isReady)
        where T : class
    {
        foreach (var one in all)
        {
            // An object of the scene that has been removed equals null.
            var isRemoved = one is SceneObject piece && piece == null;
            if (!isRemoved && isReady(one))
                ready.AddOnce(one);
        }
    }
}
