using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Leads the player's pin to the newest level, each time the map is shown.</summary>
public partial class MapController
{
    /// <summary>
    /// A level of a tournament has been won: the next return lets the pin walk to the one behind it. Set by
    /// <see cref="Return"/>.
    /// </summary>
    private bool walksOn;

    /// <summary>The newest level of what is shown: of the season, or of the road.</summary>
    private int NewestLevel => State.IsSeason ? UserProfile.LastUnlockedEventLevel : UserProfile.LastUnlockedLevel;

    /// <summary>The last level of the season or of the episode that is shown; 0 if the episode is unknown.</summary>
    private int LastShownLevel =>
        State.IsSeason
            ? UserProfile.TotalEventLevels
            : UserProfile.Instance.Episodes.FirstOrDefault(one => one.Number == State.EpisodeNumber)?.LastLevel ?? 0;

    /// <summary>Players who have only just begun have no levels but those of the road.</summary>
    private static bool AreEventLevelsOpen => UserProfile.LastUnlockedLevel > UserProfile.SeasonUnlockLevel;

    /// <summary>
    /// Shows the pin. On the map of a tournament it also goes to its level; on the road
    /// <see cref="SendPinToNewestLevel"/> follows.
    /// </summary>
    public IEnumerator<Wait> ShowNewLevel()
    {
        SetUpGround();
        yield return Wait.Frame;
        if (PlayerPin == null)
            yield break;
        if (!ShowsTournament)
        {
            if (IsNewestLevelShown)
                PlayerPin.Object.SetActive(true);
            else
                SendPinToOtherEpisode();
            yield break;
        }

        PlayerPin.Object.SetActive(true);
        var level = AreEventLevelsOpen ? UserProfile.LastUnlockedEventLevel : 0;
        if (walksOn)
        {
            walksOn = false;
            yield return PlayerPin.StartRoutine(nameof(PlayerPin.WalkOn), level);
        }
        else if (StartsOverFrom == 0 || ShowsLostStreak)
            PlayerPin.StartRoutine(PlayerPin.PlaceAtLevel(level));
    }

    private bool IsNewestLevelShown
    {
        get
        {
            var areLevelsOpen = !State.IsSeason || AreEventLevelsOpen;
            return areLevelsOpen && NewestLevel > 0 && NewestLevel <= LastShownLevel;
        }
    }

    /// <summary>
    /// The episode that is shown does not hold the newest level: the pin goes as near to it as it can.
    /// </summary>
    private void SendPinToOtherEpisode()
    {
        var isFurtherOn = LastShownLevel < NewestLevel;
        if (LevelButtonOf(isFurtherOn ? UserProfile.LastUnlockedLevel : 1) is not { } button)
            return;
        if (MarkPlace(button) is { } point)
            MovePivot(point.AnchoredPosition);
        if (PlayerPin!.Flight != null)
            PlayerPin.Flight.MoveTo(button, skipAnimation: false);
    }

    /// <summary>
    /// On the road, and on that of a season, the pin walks to the newest level, unless it stands there already.
    /// </summary>
    /// <returns>Whether it is on its way now.</returns>
    private bool SendPinToNewestLevel()
    {
        var level = NewestLevel;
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

    // ---- After an introductory level ----

    /// <summary>
    /// Lets the stars that were won there fly to the first level of the road. They call
    /// <see cref="GoOnAfterIntroduction"/> when they have landed.
    /// </summary>
    public IEnumerator<Wait> ShowIntroductionStars()
    {
        if (IntroductionStars.Instance != null && Introduction.IsOnMap)
            IntroductionStars.Instance.StartFlight();
        else
            yield return StartRoutine(GoOnAfterIntroduction());
    }

    /// <summary>Does what is left of the return that the flight has interrupted.</summary>
    public IEnumerator<Wait> GoOnAfterIntroduction()
    {
        var isWon = !State.IsSeason && IsTournamentWon;
        if (isWon)
            State.ForgetLastLevel();
        var isTournamentOver = ShowsTournament && LevelTournamentClock.Instance.RemainingTime <= 0;
        if (isTournamentOver && !isWon)
            yield break;

        if (ShowsTournament && StartsOverFrom > 0)
        {
            SetUpGround();
            yield return Wait.Frame;
            yield return StartRoutine(nameof(RewindEvent));
            IsReturning = false;
            StartRoutine(GoOnAfterRewind(isWon));
            yield break;
        }

        FillLevels();
        yield return Wait.Frame;
        if (areStarsDue)
            yield return StartRoutine(FlyStars());
        yield return StartRoutine(nameof(ShowNewLevel));
        QueueNews();
        if (!ShowsTournament)
            PlaceGiftBoxes(delay: 0.5f, shouldAnimate: false);
        if (State.IsSeason)
            PlaceSeasonGiftBox();
    }
}
