using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Five levels have to be won in a row. After a lost one the pin walks back to the first level, before the player's
/// eyes.
/// </summary>
public partial class MapController
{
    /// <summary>The lost level, from which the pin walks back; 0 if none was lost.</summary>
    public int StartsOverFrom => tournamentWalk.StartsOverFrom;

    /// <summary>The next return to the map leads the pin back to the first level.</summary>
    public void StartOverFrom(int level) => tournamentWalk.StartOverLater(level);

    /// <summary>
    /// The map still shows the levels that the player had won in a row. That is so if the next was lost by closing the
    /// game. If it was lost in play, the window for a lost level has made the first level the newest one already.
    /// </summary>
    private static bool ShowsLostStreak => EventLevels.LastUnlocked > 1;

    /// <summary>The pin walks back level by level, and each turns grey as it is left.</summary>
    public IEnumerator<Wait> RewindEvent()
    {
        const float startDelay = 1,
            stepTime = 1;
        yield return Wait.Seconds(startDelay);
        StartRoutine(nameof(ScrollToEventLevel));
        if (LevelButtonRoot == null || PlayerPin == null)
            yield break;

        var levels = LevelButtonRoot;
        PlayerPin.Object.SetActive(true);
        levels.ShowPart("selected level", false);
        Object.PlaySound(LevelResetSound);
        var cloud = levels.Find("level_disactive");
        for (var level = StartsOverFrom; level > 1; level--)
        {
            if (LevelButtonOf(level) is not { } button || LevelButtonOf(level - 1) is not { } before)
                continue;
            if (cloud != null)
                CoverWith(cloud, button);
            ShowAsClosed(button, level);
            MovePinTo(before, stepTime);
            yield return Wait.Seconds(stepTime);
        }

        if (cloud != null)
            PutAway(cloud, levels);
        UserProfile.SetCurrentLevel(1);
        State.OpenLevelWindowLater();
        yield return Wait.Frame;
    }

    private void MovePinTo(SceneObject button, float time)
    {
        PlayerPin!.LeanAwayFromRoad(button, time);
        var place = button.Position + PlayerPin.AboveEventLevel;
        PlayerPin.Object.DoMove(place, time).SetEase(Ease.OutSine).SetUpdate(ignoreTimeScale: true);
    }

    /// <summary>A cloud lies over the level that the pin leaves.</summary>
    private static void CoverWith(SceneObject cloud, SceneObject button)
    {
        cloud.SetActive(false);
        cloud.SetParent(button, false);
        cloud.AnchoredPosition = Vector2.Zero;
        cloud.SetActive(true);
    }

    private static void PutAway(SceneObject cloud, SceneObject levels)
    {
        cloud.SetParent(levels, false);
        cloud.SetActive(false);
    }

    private static void ShowAsClosed(SceneObject button, int level)
    {
        button.ShowPart("disable", true);
        button.ShowPart("enable", false);
        if (button.Find("enable/star") is { } stars)
            SetStars(stars, 0);
        if (button.Find($"txt-level-{level}") is { } number)
            number.Require<TextView>().OutlineColor = OtherLevelOutline;
    }

    /// <summary>The pin stands at the first level, whose window opens.</summary>
    /// <param name="isWon">The treasure waits to be opened: the pin walks on to it.</param>
    public IEnumerator<Wait> GoOnAfterRewind(bool isWon)
    {
        tournamentWalk.EndStartOver();
        if (ShowsLostStreak)
        {
            LevelTournamentManager.Instance.EnterTournament();
            if (Object.GetBelow<LevelsLeftText>() is { } levelsLeft)
                levelsLeft.SetText();
        }

        FillLevels();
        yield return Wait.Frame;
        yield return StartRoutine(LeadPinInTournament());
        if (isWon)
            StartRoutine(GoToTreasure());
        else
            QueueNews();
    }
}
