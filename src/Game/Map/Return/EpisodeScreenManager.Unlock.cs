using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>What a won level shows on the map: the frame goes on, stars and blasts fly to their tournaments.</summary>
public partial class EpisodeScreenManager
{
    /// <summary>Settings key: stars of the last win that fly to the tournament.</summary>
    internal const string StarsKey = "StarsToAnimate";

    private const string PowerIcon = "img-bg/img-power", ShakeTrigger = "shakeAnim";

    /// <summary>The level whose new stars the map shows.</summary>
    public static int CallStarAnimationForStarTournament;

    /// <summary>The next return to a tournament walks the frame on, and places it otherwise.</summary>
    public bool showLevelUnlockAnimation, callMoveAnim = true;

    public SceneObject? StarTournamentAnimPrefab, starPos;

    /// <summary>Blasts of the last level.</summary>
    public int collecredBlastsInLevel;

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
        // In another block of levels the way would lead across the whole map.
        var isNear = EpisodeData._unlockLevel && _movingObject.IsBeside(level - 1);
        if (isNear) _movingObject.TransitObject(button);
        else _movingObject.Place(button);
        return isNear;
    }

    // ---- Stars ----

    public IEnumerator<Wait> StartStarAnimationForCompletedLevel()
    {
        CallStarAnimationForStarTournament = 0;
        var counts = StarTournamentTimerController.Instance.TournamentRemainingTime > 0
            || (League.DoEntryCountStarted && Running == LeaderBoardTournaments.Star);
        if (UserProfile.RunningEvent.Length > 0 || !counts || StarTournamentAnimPrefab == null || starPos == null) yield break;
        var stars = Settings.GetInt(StarsKey);
        yield return Wait.Seconds(1);
        var x = -50;
        for (var star = Math.Max(4 - stars, 1); star <= 3; star++, x += 50)
        {
            var flying = StarTournamentAnimPrefab.Copy(Object, active: false);
            flying.LocalPosition = new Vector3(x, starPos.LocalPosition.Y + 200, -1);
            flying.LocalScale = Vector3.One;
            flying.SetActive(true);
            StartRoutine(StartStarAnim(flying, x == -50, star));
            yield return Wait.Seconds(0.1f);
        }

        yield return Wait.Seconds(2.6f);
    }

    public IEnumerator<Wait> StartStarAnim(SceneObject tournamentStar, bool doScaleButton, int i)
    {
        const float half = 0.35f;
        try
        {
            yield return Wait.Seconds(0.5f);
            if (btnStarTournament == null || btnStarTournament.Find(PowerIcon) is not { } icon) yield break;
            tournamentStar.DoScale(1.5f, half).OnComplete(() => tournamentStar.DoScale(0.7f, half));
            tournamentStar.DoMove(icon.Position, 2 * half).OnComplete(() =>
            {
                Shake(icon);
                Destroy(tournamentStar);
            });
            yield return Wait.Seconds(2 * half);
            btnStarTournament.ShowPart("basic_flash", true);
            yield return Wait.Seconds(2);
        }
        finally
        {
            // The map may have been left on the way.
            Destroy(tournamentStar);
            if (btnStarTournament != null) btnStarTournament.ShowPart("basic_flash", false);
        }
    }

    // ---- Blasts ----

    public IEnumerator<Wait> StartBlastAnimationForCompletedLevel()
    {
        var counts = TournamentTimerController.Instance.TournamentRemainingTime > 0
            || (League.DoEntryCountStarted && Running == LeaderBoardTournaments.Blast);
        if (collecredBlastsInLevel <= 0 || UserProfile.RunningEvent.Length > 0 || !counts || btnBlastTournament == null) yield break;
        yield return Wait.Seconds(1);
        if (btnBlastTournament.Find("blast_collect_tour") is not { } sign) yield break;
        var shown = sign.Copy(btnBlastTournament);
        shown.LocalPosition = sign.LocalPosition;
        shown.LocalScale = Vector3.One;
        shown.Require("+5").Require<TextView>().Text = "+" + collecredBlastsInLevel.ToString(CultureInfo.InvariantCulture);
        shown.SetActive(true);
        try
        {
            yield return Wait.Seconds(1.1f);
            if (btnBlastTournament.Find(PowerIcon) is { } icon) Shake(icon);
            yield return Wait.Seconds(1);
        }
        finally
        {
            Destroy(shown);
        }

        yield return Wait.Seconds(1);
        collecredBlastsInLevel = 0;
    }

    /// <summary>What has not flown by the time the map is left is no news at the next return.</summary>
    private void ForgetFlights() => collecredBlastsInLevel = CallStarAnimationForStarTournament = 0;

    private static void Shake(SceneObject icon)
    {
        if (icon.Get<StateAnimator>() is { } animator) animator.SetTrigger(ShakeTrigger);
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

        if (!isEventLevel) SetLevelGiftboxes(0.5f, false);
        if (EpisodeData._isSpecialEpisode) SetLevelGiftboxesTheme(0.5f, false);
    }
}
