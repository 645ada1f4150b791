using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Sends the player's pin to the newest level, each time the map is shown: it walks there after a win, and stands there
/// at once in all other cases.
/// </summary>
internal sealed class PinGuide(MapController map)
{
    /// <summary>Shows the pin, and sends it to the newest level.</summary>
    /// <returns>Ends when the pin has come there, or at once if nothing has to wait for that.</returns>
    public Routine MoveToNewestLevel()
    {
        if (map.PlayerPin is not { } pin)
            return Routine.None;
        pin.Object.SetActive(true);
        if (map.ShowsTournament)
            return map.StartRoutine(MoveInTournament());

        pin.Crown.ShowChange();
        var walks = SendOnRoad(pin);
        var isAwaited = walks && !map.State.OpensLevelWindow;
        return isAwaited ? pin.StartRoutine(pin.WaitForArrival()) : Routine.None;
    }

    /// <summary>
    /// On the road, and on that of a season, the pin walks from a level that was won to the next one. From anywhere
    /// else the way could lead across the whole map: the pin is put at the newest level.
    /// </summary>
    /// <returns>Whether it walks.</returns>
    private bool SendOnRoad(PlayerPin pin)
    {
        if (map.FindLevelButton(LevelScreen.NewestLevel) is not { } newest || pin.IsAt(newest))
            return false;
        var won = map.State.UnlocksLevel ? map.FindLevelButton(LevelScreen.NewestLevel - 1) : null;
        // The pin has not stood anywhere on this ground yet.
        if (won != null && pin.TargetButton == null)
            pin.StartFrom(won);

        var standsAtWonLevel = won != null && pin.IsAt(won);
        if (!standsAtWonLevel)
        {
            pin.PlaceAt(newest);
            return false;
        }

        pin.WalkTo(newest);
        // Otherwise the window of the next level covers the map, and the stars would only be heard.
        if (map.State.IsSeason && !map.State.OpensLevelWindow)
            pin.StartRoutine(ShowWonLevelOfSeason(pin, won!));
        return true;
    }

    private static IEnumerator<Wait> ShowWonLevelOfSeason(PlayerPin pin, SceneObject level)
    {
        // The window of the won level still covers it.
        yield return Wait.Seconds(TournamentPin.TimeToSeeLevel);
        yield return pin.StartRoutine(GrowingStars.ShowWonLevel(level));
    }

    /// <summary>
    /// The ground shows four hundred levels at a time. If the newest one is the first of them, the button of the level
    /// before is not there, and no way leads from it: the pin stands at the new level from the start.
    /// </summary>
    public void PlaceInNewBlock()
    {
        var level = UserProfile.LastUnlockedLevel;
        if (map.PlayerPin != null && map.FindLevelButton(level - 1) == null && map.FindLevelButton(level) is { } first)
            map.PlayerPin.PlaceAt(first);
    }

    /// <summary>
    /// On the map of a tournament, the pin walks to the level that a win has opened, or is put at the newest one.
    /// Nothing is done if it is on its way already, or about to start over.
    /// </summary>
    public IEnumerator<Wait> MoveInTournament()
    {
        if (map.PlayerPin is not { } pin)
            yield break;
        var walk = map.TournamentWalk;
        if (walk.WalksToNextLevel)
        {
            walk.StartWalk();
            yield return pin.StartRoutine(pin.InTournament.WalkToNextLevel(EventLevels.LastUnlocked));
            yield break;
        }

        // This return has sent it, or an earlier one that was cut short.
        var isOnItsWay = walk.IsWalking;
        // LevelTournamentRewind will lead it from the lost level, where it stands, to the first one. If the player
        // lost by closing the game, it stands nowhere yet: it is put at the lost level, which is still the newest one.
        var waitsAtLostLevel = walk.StartsOverFrom > 0 && !LevelTournamentRewind.ShowsLostStreak;
        if (!isOnItsWay && !waitsAtLostLevel)
            pin.StartRoutine(pin.InTournament.PlaceAt(EventLevels.LastUnlocked));
    }
}
