using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Looks for collectors that have nothing left to collect and lists them for the steps that follow. A collector's
/// child "main" is its number, which goes when it is full.
/// </summary>
public partial class GamePlay
{
    private const string Number = "main";

    private void FindReadyCollectors()
    {
        NoteReady(colorBlastContainer, generateColorBlast, jar => jar.Find(Number) == null && jar.IsKind(ObjectKind.CollectorJar));
        NoteReady(shapedHCList, doneShapedHC, IsFull);
        NoteReady(JamSliceObjList, completedJamSlice, plate => plate.IsEmpty);
        NoteReady(jarContainer, destroyJar, IsFullPretzelJar);
        NoteReady(partypackContainer, generatePartypack, pack => pack.Find(Number) is not { } number || !number.ActiveInTree);
        NoteReady(ingList, ingReadyToGet, ingredient => returnBlockForCandy(ingredient) is { } cell && ingExit.Contains(cell));
        NoteReady(LockContainer, locksReadyToBlast, door => door.Find(Number) == null);
        NoteReady(surprisePowerCandyContainer, generateSurprisePower, gift => gift.Find(Number) == null);
        NoteReady(pineAppleList, pineAppleReadyToGet, StandsOnSlicer);
    }

    private static void NoteReady<T>(List<T> all, List<T> ready, Func<T, bool> isReady) where T : class
    {
        foreach (var one in all)
            if (!(one is SceneObject candy && candy == null) && isReady(one)) ready.AddOnce(one);
    }
}
