using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a won level shows on the map: the pin goes on.</summary>
public partial class MapController
{
    /// <summary>A level of a tournament has been won: the next return lets the pin walk to the one behind it.</summary>
    private bool walksOn;

    public IEnumerator<Wait> ShowNewLevel()
    {
        SetUpGround();
        yield return Wait.Frame;
        if (PlayerPin == null) yield break;
        var (isTheme, profile) = (State.IsTheme, UserProfile.Instance);
        var row = profile.Episodes.FirstOrDefault(one => one._episodeNumber == State.EpisodeNumber);
        var target = isTheme || ShowsTournament
            ? UserProfile.ThemeUnlockLevel >= UserProfile.LastUnlockedLevel ? 0 : UserProfile.LastUnlockedEventLevel
            : UserProfile.LastUnlockedLevel;
        var isInRange = isTheme ? UserProfile.TotalEventLevels >= UserProfile.LastUnlockedEventLevel
            : ShowsTournament || (row?._lastLevelNumber ?? 0) >= UserProfile.LastUnlockedLevel;
        if (!ShowsTournament && (target <= 0 || !isInRange))
        {
            PlacePin(isTheme, row);
            yield break;
        }

        PlayerPin.Object.SetActive(true);
        if (!ShowsTournament) yield break;
        if (walksOn)
        {
            walksOn = false;
            yield return PlayerPin.StartRoutine(nameof(PlayerPin.WalkOn), target);
        }
        else if (StartsOverFrom == 0 || ShowsLostStreak) PlayerPin.StartRoutine(PlayerPin.PlaceAtLevel(target, true));
    }

    private void PlacePin(bool isTheme, EpisodeLevels? episode)
    {
        var last = isTheme ? UserProfile.TotalEventLevels : episode?._lastLevelNumber ?? 0;
        var reached = isTheme ? UserProfile.LastUnlockedEventLevel : UserProfile.LastUnlockedLevel;
        if (LevelButtonOf(last < reached ? UserProfile.LastUnlockedLevel : 1) is not { } button) return;
        if (MarkPlace(button) is { } point) MovePivot(point.AnchoredPosition);
        if (PlayerPin!.Flight != null) PlayerPin.Flight.MoveTo(button, false);
    }

    /// <summary>On the road, and on that of a season, the pin walks to the newest level, unless it stands there already.</summary>
    /// <returns>Whether it is on its way now.</returns>
    private bool SendPinToNewestLevel()
    {
        var level = State.IsTheme ? UserProfile.LastUnlockedEventLevel : UserProfile.LastUnlockedLevel;
        if (PlayerPin != null) PlayerPin.UpdateCrown();
        if (PlayerPin == null || LevelButtonOf(level) is not { } button || PlayerPin.StandsAt(button)) return false;
        // Before the first map the player has been at the first level.
        if (PlayerPin.TargetButton == null && State.UnlocksLevel && LevelButtonOf(level - 1) is { } won) PlayerPin.BeginAt(won);
        // In another block of levels the way would lead across the whole map.
        var isNear = State.UnlocksLevel && PlayerPin.IsBeside(level - 1);
        if (isNear) PlayerPin.WalkTo(button);
        else PlayerPin.Place(button);
        return isNear;
    }

    /// <summary>The road shows its levels in blocks. No way leads into a new one, so the pin stands there from the start.</summary>
    private void PlacePinInNewBlock()
    {
        var level = UserProfile.LastUnlockedLevel;
        if (PlayerPin != null && LevelButtonOf(level - 1) == null && LevelButtonOf(level) is { } first) PlayerPin.Place(first);
    }

    // ---- After the stars of the introduction ----

    public IEnumerator<Wait> ShowIntroductionStars()
    {
        if (IntroductionStars.Instance != null && Introduction.IsOnMap) IntroductionStars.Instance.StartFlight();
        else yield return StartRoutine(GoOnAfterIntroduction());
    }

    public IEnumerator<Wait> GoOnAfterIntroduction()
    {
        var isWon = !State.IsTheme && IsTournamentWon;
        if (isWon) State.ForgetLastLevel();
        if (ShowsTournament && !isWon && LevelTournamentClock.Instance.RemainingTime <= 0) yield break;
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
        if (areStarsDue) yield return StartRoutine(FlyStars());
        yield return StartRoutine(nameof(ShowNewLevel));
        QueueNews();
        if (!ShowsTournament) PlaceGiftBoxes(0.5f, shouldAnimate: false);
        if (State.IsTheme) PlaceThemeGiftBox(0.5f, shouldAnimate: false);
    }
}
