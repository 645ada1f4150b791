using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leads the player's pin to the newest level, each time the map is shown.</summary>
public partial class MapController
{
    /// <summary>Leads the pin to the newest level. The news wait until it has come.</summary>
    private IEnumerator<Wait> LeadPin()
    {
        // The pin of an event is hidden until its ground lies in its place, a frame from now.
        yield return Wait.Frame;
        if (PlayerPin != null)
            PlayerPin.Object.SetActive(true);
        if (ShowsTournament)
        {
            yield return StartRoutine(LeadPinInTournament());
            yield break;
        }

        var isOnItsWay = SendPinToNewestLevel();
        if (isOnItsWay && !State.OpensLevelWindow)
            yield return PlayerPin!.StartRoutine(PlayerPin.Arrive());
        if (State.IsSeason)
            DrawSeason();
    }

    /// <summary>
    /// On the map of a tournament, the pin walks to the level that a win has opened, or stands at the newest one.
    /// </summary>
    private IEnumerator<Wait> LeadPinInTournament()
    {
        if (PlayerPin == null)
            yield break;
        var newest = EventLevels.LastUnlocked;
        if (tournamentWalk.WalksOn)
        {
            tournamentWalk.EndWalkOn();
            yield return PlayerPin.StartRoutine(PlayerPin.WalkOn(newest));
            yield break;
        }

        // An earlier return has sent it to the new level.
        var isOnItsWay = State.UnlocksLevel;
        // RewindEvent will lead it from the lost level, where it stands, to the first one.
        var waitsAtLostLevel = StartsOverFrom > 0 && !ShowsLostStreak;
        if (!isOnItsWay && !waitsAtLostLevel)
            PlayerPin.StartRoutine(PlayerPin.StandAt(newest));
    }

    /// <summary>
    /// On the road, and on that of a season, the pin walks to the newest level, unless it stands there already.
    /// </summary>
    /// <returns>Whether it is on its way now.</returns>
    private bool SendPinToNewestLevel()
    {
        var level = State.IsSeason ? EventLevels.LastUnlocked : UserProfile.LastUnlockedLevel;
        if (PlayerPin != null)
            PlayerPin.UpdateCrown();
        if (PlayerPin == null || LevelButtonOf(level) is not { } button || PlayerPin.StandsAt(button))
            return false;

        // The pin has not stood anywhere on this ground: it sets out from the level that was won.
        if (PlayerPin.TargetButton == null && State.UnlocksLevel && LevelButtonOf(level - 1) is { } won)
            PlayerPin.BeginAt(won);

        // Only from the level before: any other way would lead across the whole map.
        var isNear = State.UnlocksLevel && PlayerPin.IsBeside(level - 1);
        if (isNear)
            PlayerPin.WalkTo(button);
        else
            PlayerPin.Place(button);
        return isNear;
    }

    /// <summary>
    /// The ground shows four hundred levels at a time. If the newest one is the first of them, the button of the level
    /// before is not there, and no way leads from it: the pin stands at the new level from the start.
    /// </summary>
    private void PlacePinInNewBlock()
    {
        var level = UserProfile.LastUnlockedLevel;
        if (PlayerPin != null && LevelButtonOf(level - 1) == null && LevelButtonOf(level) is { } first)
            PlayerPin.Place(first);
    }
}
