using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Lets the board wait for <see cref="IceBags"/> that leave it. Until a bag is packed and its gift has arrived, no move
/// ends, and the level can't be lost.
/// </summary>
public sealed class LeavingIceBags : BoardThing
{
    /// <summary>
    /// The tiles on which bags are being packed, and the gifts on their way. Each move waits for these. They are also
    /// on the board's own list of all that flies: as long as that is not empty, the level can't be lost.
    /// </summary>
    private readonly PendingFlights leavingBags = new();

    /// <summary>
    /// The board waits until this object is removed here, hidden or destroyed, but no longer than for any flight.
    /// </summary>
    internal void Add(SceneObject leaving)
    {
        leavingBags.Add(leaving);
        Board.PendingFlights.Add(leaving);
    }

    internal void Remove(SceneObject leaving)
    {
        leavingBags.Land(leaving);
        Board.PendingFlights.Land(leaving);
    }

    /// <summary>
    /// Called at the end of each move: waits for all bags that are leaving. The last sweet for a bag may land after the
    /// board has come to rest, and what falls into its gap may fill another bag.
    /// </summary>
    internal IEnumerator<Wait> WaitUntilGone()
    {
        var hasWaited = false;
        while (leavingBags.CountFlying() > 0 || IsLastSweetOnItsWay)
        {
            // Once the sweet has landed, its bag leaves, too.
            while (IsLastSweetOnItsWay)
                yield return Wait.Frame;
            yield return StartRoutine(leavingBags.WaitUntilLanded());
            yield return StartRoutine(Settle(finishMove: false));
            hasWaited = true;
        }

        if (hasWaited && IsUndecided && Board.Goals.AreObjectivesMet())
            Board.Winning.Declare(lockOrientation: false);
    }

    /// <summary>
    /// The last sweet for a bag on its exit is still flying. Once nothing flies any more, nobody waits for a sweet that
    /// got lost.
    /// </summary>
    private bool IsLastSweetOnItsWay =>
        Board.PendingFlights.CountFlying() > 0 && Board.IceBags.IceBagsOnBoard.Exists(IsFullOnExit);

    /// <summary>The bag needs no more sweets, though the number on it has yet to fall to zero.</summary>
    private bool IsFullOnExit(SceneObject bag) =>
        bag != null
        && bag.GetNumber(NeedPart) == 0
        && IceBags.IsWaiting(bag)
        && FindCell(bag) is { } cell
        && IceBagExits.IsExit(cell);
}
