using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Leads the player's pin to the newest level, each time the map is shown: it walks there after a win, and stands there
/// at once in all other cases.
/// </summary>
internal sealed class PinGuide(MapController map)
{
    private int NewestLevel => map.State.IsSeason ? EventLevels.LastUnlocked : UserProfile.LastUnlockedLevel;

    /// <summary>Leads the pin to the newest level. The news wait until it has come.</summary>
    public IEnumerator<Wait> Lead()
    {
        // The pin of an event is hidden until its ground lies in its place, a frame from now.
        yield return Wait.Frame;
        if (map.PlayerPin != null)
            map.PlayerPin.Object.SetActive(true);
        if (map.ShowsTournament)
        {
            yield return map.StartRoutine(LeadInTournament());
            yield break;
        }

        var isOnItsWay = SendToNewestLevel();
        if (isOnItsWay && !map.State.OpensLevelWindow)
            yield return map.PlayerPin!.StartRoutine(map.PlayerPin.Arrive());
        if (!map.State.IsSeason)
            yield break;
        map.Object.Require<EventMap>().ShowLevels();
        map.Object.Require<SeasonGiftOnMap>().Refresh();
    }

    /// <summary>
    /// On the road, and on that of a season, the pin walks to the newest level, unless it stands there already.
    /// </summary>
    /// <returns>Whether it is on its way now.</returns>
    private bool SendToNewestLevel()
    {
        var pin = map.PlayerPin;
        if (pin == null)
            return false;
        pin.Crown.ShowChange();
        if (map.LevelButtonOf(NewestLevel) is not { } button || pin.StandsAt(button))
            return false;

        // The pin has not stood anywhere on this ground: it sets out from the level that was won.
        if (pin.TargetButton == null && map.State.UnlocksLevel && map.LevelButtonOf(NewestLevel - 1) is { } won)
            pin.StartFrom(won);
        // Only from the level before: any other way would lead across the whole map.
        var walks = map.State.UnlocksLevel && pin.IsBeside(NewestLevel - 1);
        if (walks)
            pin.WalkTo(button);
        else
            pin.Place(button);
        return walks;
    }

    /// <summary>
    /// The ground shows four hundred levels at a time. If the newest one is the first of them, the button of the level
    /// before is not there, and no way leads from it: the pin stands at the new level from the start.
    /// </summary>
    public void PlaceInNewBlock()
    {
        var level = UserProfile.LastUnlockedLevel;
        if (map.PlayerPin != null && map.LevelButtonOf(level - 1) == null && map.LevelButtonOf(level) is { } first)
            map.PlayerPin.Place(first);
    }

    /// <summary>
    /// On the map of a tournament, the pin walks to the level that a win has opened, or stands at the newest one.
    /// </summary>
    public IEnumerator<Wait> LeadInTournament()
    {
        if (map.PlayerPin == null)
            yield break;
        var newest = EventLevels.LastUnlocked;
        if (map.TournamentWalk.WalksOn)
        {
            map.TournamentWalk.EndWalkOn();
            yield return map.PlayerPin.StartRoutine(map.PlayerPin.InTournament.WalkOn(newest));
            yield break;
        }

        // A win notes both WalksOn and UnlocksLevel. WalksOn ends as the pin sets out, UnlocksLevel when the return is
        // through. So a return that was cut short has sent the pin on its way, and it is not to jump there.
        var isOnItsWay = map.State.UnlocksLevel;
        // RoundsRewind will lead it from the lost level, where it stands, to the first one.
        var waitsAtLostLevel = map.TournamentWalk.StartsOverFrom > 0 && !RoundsRewind.ShowsLostStreak;
        if (!isOnItsWay && !waitsAtLostLevel)
            map.PlayerPin.StartRoutine(map.PlayerPin.InTournament.StandAt(newest));
    }
}
