using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Places boosts, one after the other, so that the player sees each of them. <see cref="Boosts"/> says when.
/// </summary>
public sealed class BoostPlacer : BoardPart
{
    /// <summary>Each boost is seen for so long before the next one comes.</summary>
    private const float DisplayTime = 0.5f;

    /// <summary>
    /// The game time from which the next boost may come. Until then, the player looks at the latest one.
    /// </summary>
    private float nextBoostTime;

    private bool IsLatestStillShown => Clock.GameTime < nextBoostTime;

    /// <summary>The level goes on, and the board has room for it.</summary>
    internal bool IsPossible(Boost boost) => IsUndecided && boost.Fits(Board);

    /// <summary>Nobody looks at an earlier boost any more: the next one may come at once.</summary>
    internal void Reset() => nextBoostTime = 0;

    /// <summary>Places the boost that the player has chosen, and those of its kind that he has got for clips.</summary>
    internal IEnumerator<Wait> PlaceAll(BoostChoice choice, Boost boost)
    {
        while (IsLatestStillShown)
            yield return Wait.Frame;
        var isInStock = OwnedPowers.CountOf(choice.PowerId) > 0;
        if (choice.IsSelected && IsPossible(boost) && isInStock)
        {
            choice.Deselect();
            OwnedPowers.Use(choice.PowerId);
            yield return StartRoutine(PlaceOne(choice.PowerId, boost, isGift: false));
        }

        // While one is looked at, the place for the next may go: so each frame asks again.
        while (choice.IsFree && IsPossible(boost))
        {
            if (IsLatestStillShown)
            {
                yield return Wait.Frame;
                continue;
            }

            // It is free because the player has watched a clip for it.
            choice.UseFree();
            LevelController.Instance!.WinsWithoutClips.RecordClip();
            yield return StartRoutine(PlaceOne(choice.PowerId, boost, isGift: true));
        }
    }

    private IEnumerator<Wait> PlaceOne(int id, Boost boost, bool isGift)
    {
        if (boost.IsCounted)
            NewestLevelCounts.AddPower(id);
        yield return StartRoutine(boost.Place(Board, isGift));
        nextBoostTime = Clock.GameTime + DisplayTime;
    }
}
