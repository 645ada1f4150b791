using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a won level shows on the map: the frame goes on.</summary>
public partial class EpisodeScreenManager
{
    /// <summary>For the next return to a tournament: whether the frame walks on, and if not, whether it is placed at its level.</summary>
    public bool showLevelUnlockAnimation, callMoveAnim = true;

    public IEnumerator<Wait> LevelUnlockAnimation()
    {
        SetRefrencesForEpsiodeContainer();
        yield return Wait.Frame;
        if (_movingObject == null) yield break;
        var (isTheme, profile) = (EpisodeData._isSpecialEpisode, UserProfile.instance);
        var row = profile.AllEpisodeLastLevelDetails.Find(one => one._episodeNumber == EpisodeData._currentEpisodeNumber);
        var target = isTheme || isEventLevel
            ? UserProfile.UnlockLevelForTheme >= UserProfile.LastUnlokedLevel ? 0 : UserProfile.Theme_LastUnlokedLevel
            : UserProfile.LastUnlokedLevel;
        var isInRange = isTheme ? UserProfile.TotalThemeLevles >= UserProfile.Theme_LastUnlokedLevel
            : isEventLevel || (row?._lastLevelNumber ?? 0) >= UserProfile.LastUnlokedLevel;
        if (!isEventLevel && (target <= 0 || !isInRange))
        {
            PlaceFrame(isTheme, row);
            yield break;
        }

        _movingObject.Object.SetActive(true);
        if (!isEventLevel) yield break;
        if (showLevelUnlockAnimation)
        {
            showLevelUnlockAnimation = false;
            yield return _movingObject.StartRoutine(nameof(EpisodeScreenFrameMove.MoveToPath), target);
        }
        else if (callMoveAnim) _movingObject.StartRoutine(_movingObject.SetPositionForFrame(target, true));
        else callMoveAnim = true;
    }

    private void PlaceFrame(bool isTheme, EpisodeLevels? episode)
    {
        var last = isTheme ? UserProfile.TotalThemeLevles : episode?._lastLevelNumber ?? 0;
        var reached = isTheme ? UserProfile.Theme_LastUnlokedLevel : UserProfile.LastUnlokedLevel;
        if (LevelButton(last < reached ? UserProfile.LastUnlokedLevel : 1) is not { } button) return;
        if (PutPositionObject(button) is { } point) SetPivotAndRelativePosition(point.AnchoredPosition);
        if (_movingObject!.Curvedpath != null) _movingObject.Curvedpath.TransitObject(button, false);
    }

    /// <summary>On the road, and on that of a season, the frame walks to the newest level, unless it stands there already.</summary>
    /// <returns>Whether it is on its way now.</returns>
    private bool SendFrameToNewestLevel()
    {
        var level = EpisodeData._isSpecialEpisode ? UserProfile.Theme_LastUnlokedLevel : UserProfile.LastUnlokedLevel;
        if (_movingObject != null) _movingObject.CheckAndChangeTrophy();
        if (_movingObject == null || LevelButton(level) is not { } button || _movingObject.StandsAt(button)) return false;
        // Before the first map the player has been at the first level.
        if (_movingObject.LevelObj == null && EpisodeData._unlockLevel && LevelButton(level - 1) is { } won) _movingObject.BeginAt(won);
        // In another block of levels the way would lead across the whole map.
        var isNear = EpisodeData._unlockLevel && _movingObject.IsBeside(level - 1);
        if (isNear) _movingObject.TransitObject(button);
        else _movingObject.Place(button);
        return isNear;
    }

    /// <summary>The road shows its levels in blocks. No way leads into a new one, so the frame stands there from the start.</summary>
    private void PlaceFrameInNewBlock()
    {
        var level = UserProfile.LastUnlokedLevel;
        if (_movingObject != null && LevelButton(level - 1) == null && LevelButton(level) is { } first) _movingObject.Place(first);
    }

    // ---- After the stars of the introduction ----

    public IEnumerator<Wait> StarAnimationForIntroScreen()
    {
        if (stateStarAnim.instance != null && IntroAnimationRunning)
        {
            stateStarAnim.instance.starAnimtioncall();
            yield break;
        }

        var isWon = !EpisodeData._isSpecialEpisode && IsTournamentWon;
        if (isWon) EpisodeData._unlockLevel = EpisodeData._unlockEpisode = EpisodeData._callBoostScreen = false;
        if (isEventLevel && !isWon && LevelTournamentTimer.Instance.RemainingTime <= 0) yield break;
        if (isEventLevel && ResetEventProgress > 0)
        {
            SetRefrencesForEpsiodeContainer();
            yield return Wait.Frame;
            yield return StartRoutine(nameof(ResetLevelProgressForEvent));
            isNormalFlowRunning = false;
            StartRoutine(AfterResetLevelProgress(isWon));
            yield break;
        }

        FillData();
        yield return Wait.Frame;
        if (CallStarAnimationForStarTournament >= 1) yield return StartRoutine(StartStarAnimationForCompletedLevel());
        if (EpisodeData._unlockEpisode)
        {
            isNormalFlowRunning = false;
            InputController.instance.EnableInput();
        }
        else
        {
            yield return StartRoutine(nameof(LevelUnlockAnimation));
            CheckAllPopupsCondition();
        }

        if (!isEventLevel) SetLevelGiftboxes(0.5f, doAnimateBoxes: false);
        if (EpisodeData._isSpecialEpisode) SetLevelGiftboxesTheme(0.5f, doAnimateBoxes: false);
    }
}
