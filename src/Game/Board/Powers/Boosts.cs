using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>Places what the player has chosen or won before the level.</summary>
public sealed partial class Boosts : PartOfBoard
{
    /// <summary>Boosts are put off while the board has fewer plain sweets.</summary>
    private const int SweetsForBoosts = 5;

    /// <summary>Boosts or crown powers wait for more plain sweets.</summary>
    internal bool AreBoostsPending;

    /// <summary>A lesson is over, and what it held back can be placed.</summary>
    internal void PlaceHeldBackBoosts() => Board.StartRoutine(PlaceOnceInputOpens());

    private IEnumerator<Wait> PlaceOnceInputOpens()
    {
        // The lesson may have ended with a swap that is still under way.
        while (!InputController.IsInputEnabled) yield return Wait.Frame;
        yield return StartRoutine(Board.Crown.PlacePendingCrown());
        if (Object.ActiveInTree && LevelController.Instance!.OfferedBoosts.Exists(power => power.IsWanted))
            StartRoutine(PlaceBoosts());
    }

    /// <summary>What could not be placed at the start of the level, when the board has enough plain sweets now.</summary>
    internal IEnumerator<Wait> PlacePendingBoosts()
    {
        var level = LevelController.Instance!;
        if (Board.Crown.WaitsForSweets) yield return StartRoutine(Board.Crown.PlacePendingCrown());

        if (AreBoostsPending && level.OfferedBoosts.Exists(power => power.IsWanted && CanPlace(BoostOf(power.PowerId)))
            && Grid.CountPlainSweets() >= SweetsForBoosts)
        {
            AreBoostsPending = false;
            yield return StartRoutine(PlaceBoosts());
        }
    }

    internal IEnumerator<Wait> PlaceChosenBoosts()
    {
        var level = LevelController.Instance!;
        yield return StartRoutine(Board.Crown.PlacePendingCrown());
        var chosen = level.OfferedBoosts.FindAll(power => power.IsWanted);
        if (chosen.Count == 0) yield break;
        if (Grid.CountPlainSweets() < SweetsForBoosts) AreBoostsPending = true;
        else yield return StartRoutine(PlaceBoosts());
    }
}
