using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places boosts, one after the other, so that the player sees each of them. <see cref="Boosts"/> says when.
/// </summary>
public sealed class BoostPlacing : PartOfBoard
{
    /// <summary>Each boost is seen for so long before the next one comes.</summary>
    private const float TimeToSee = 0.5f;

    /// <summary>
    /// The game time from which the next boost may come. Until then, the player looks at the latest one.
    /// </summary>
    private float nextAt;

    private bool IsLatestLookedAt => Clock.Now < nextAt;

    /// <summary>The level goes on, and the board has room for it.</summary>
    internal bool IsPossible(Boost boost) => IsUndecided && boost.Fits(Board);

    /// <summary>Nobody looks at an earlier boost any more: the next one may come at once.</summary>
    internal void Begin() => nextAt = 0;

    /// <summary>Places the boost that the player has chosen, and those of its kind that he has got for clips.</summary>
    internal IEnumerator<Wait> PlaceAll(PowerChoice choice, Boost boost)
    {
        while (IsLatestLookedAt)
            yield return Wait.Frame;
        var isInStock = OwnedPowers.CountOf(choice.PowerId) > 0;
        if (choice.IsChosen && IsPossible(boost) && isInStock)
        {
            choice.Unchoose();
            OwnedPowers.Use(choice.PowerId);
            yield return StartRoutine(PlaceOne(choice.PowerId, boost, isGift: false));
        }

        // While one is looked at, the place for the next may go: so each frame asks again.
        while (choice.IsFree && IsPossible(boost))
        {
            if (IsLatestLookedAt)
            {
                yield return Wait.Frame;
                continue;
            }

            choice.TakeFree();
            LevelController.Instance!.WinsWithoutClips.NoteClip();
            yield return StartRoutine(PlaceOne(choice.PowerId, boost, isGift: true));
        }
    }

    private IEnumerator<Wait> PlaceOne(int id, Boost boost, bool isGift)
    {
        if (boost.IsCounted)
            NewestLevelCounts.AddPower(id);
        yield return StartRoutine(boost.Place(Board, isGift));
        nextAt = Clock.Now + TimeToSee;
    }
}
