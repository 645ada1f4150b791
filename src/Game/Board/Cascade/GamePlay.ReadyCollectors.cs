using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Looks for collectors that have nothing left to collect and lists them for the steps that follow. A collector's
/// child "main" is its number, which goes when it is full.
/// </summary>
public partial class GamePlay
{
    internal const string Number = "main";

    private void FindReadyCollectors()
    {
        NoteReady(HoneyJars.colorBlastContainer, HoneyJars.generateColorBlast, jar => jar.Find(Number) == null && jar.IsKind(ObjectKind.CollectorJar));
        NoteReady(Honeycombs.shapedHCList, Honeycombs.doneShapedHC, Honeycombs.IsFull);
        NoteReady(JamSlices.JamSliceObjList, JamSlices.completedJamSlice, plate => plate.IsEmpty);
        NoteReady(PretzelJars.jarContainer, PretzelJars.destroyJar, PretzelJars.IsFullPretzelJar);
        NoteReady(PartyPacks.partypackContainer, PartyPacks.generatePartypack, pack => pack.Find(Number) is not { } number || !number.ActiveInTree);
        NoteReady(Ingredients.ingList, Ingredients.ingReadyToGet, ingredient => returnBlockForCandy(ingredient) is { } cell && Ingredients.ingExit.Contains(cell));
        NoteReady(KeysAndLocks.LockContainer, KeysAndLocks.locksReadyToBlast, door => door.Find(Number) == null);
        NoteReady(GiftBoxes.surprisePowerCandyContainer, GiftBoxes.generateSurprisePower, gift => gift.Find(Number) == null);
        NoteReady(FruitSlicers.pineAppleList, FruitSlicers.pineAppleReadyToGet, FruitSlicers.StandsOnSlicer);
    }

    private static void NoteReady<T>(List<T> all, List<T> ready, Func<T, bool> isReady) where T : class
    {
        foreach (var one in all)
            if (!(one is SceneObject candy && candy == null) && isReady(one)) ready.AddOnce(one);
    }
}
