using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// When boosts come onto the board. The player has chosen them before the level, or got them for clips. They need plain
/// sweets to stand on: if there are too few, they wait for a later move.
/// </summary>
public sealed partial class Boosts : PartOfBoard
{
    /// <summary>With fewer plain sweets on the board, boosts wait.</summary>
    private const int SweetsForBoosts = 5;

    internal bool AreBoostsPending { get; private set; }

    /// <summary>A lesson is over, and what it held back can be placed.</summary>
    internal void PlaceHeldBackBoosts() => Board.StartRoutine(PlaceOnceInputOpens());

    private IEnumerator<Wait> PlaceOnceInputOpens()
    {
        // The lesson may have ended with a swap that is still under way.
        while (!InputController.IsInputEnabled)
            yield return Wait.Frame;
        yield return StartRoutine(Board.Crown.PlacePendingCrown());
        if (Object.ActiveInTree && LevelController.Instance!.OfferedBoosts.Exists(power => power.IsWanted))
            StartRoutine(PlaceBoosts());
    }

    /// <summary>After a move: places what had to wait, if there is room now.</summary>
    internal IEnumerator<Wait> PlacePendingBoosts()
    {
        var level = LevelController.Instance!;
        if (Board.Crown.WaitsForSweets)
            yield return StartRoutine(Board.Crown.PlacePendingCrown());

        if (
            AreBoostsPending
            && level.OfferedBoosts.Exists(power => power.IsWanted && CanPlace(BoostOf(power.PowerId)))
            && Grid.CountPlainSweets() >= SweetsForBoosts
        )
        {
            AreBoostsPending = false;
            yield return StartRoutine(PlaceBoosts());
        }
    }

    /// <summary>The level begins. The specials of the crown, for wins in a row, come first.</summary>
    internal IEnumerator<Wait> PlaceChosenBoosts()
    {
        var level = LevelController.Instance!;
        yield return StartRoutine(Board.Crown.PlacePendingCrown());
        var chosen = level.OfferedBoosts.FindAll(power => power.IsWanted);
        if (chosen.Count == 0)
            yield break;
        if (Grid.CountPlainSweets() < SweetsForBoosts)
            AreBoostsPending = true;
        else
            yield return StartRoutine(PlaceBoosts());
    }
}
