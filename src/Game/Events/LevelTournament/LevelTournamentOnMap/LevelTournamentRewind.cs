using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Five levels have to be won in a row. After a lost one the player's pin walks back to the first level, before their
/// eyes.
/// </summary>
public sealed class LevelTournamentRewind : Component
{
    /// <summary>Seconds from one level to the one before.</summary>
    private const float StepTime = 1;

    /// <summary>
    /// The cloud that covers the level which the pin leaves. The map's template has it among the levels. On the way
    /// back it moves from one level to the next.
    /// </summary>
    private const string CloudName = "level_disactive";

    [Names(NameOf.Sound)]
    public string ResetSound = "";

    private static MapController Map => MapController.Instance!;

    private EventMapScroll Scroll => Object.Require<EventMapScroll>();

    /// <summary>
    /// The levels that were won before the lost one still count as open, so the map can show them. That is so if the
    /// player lost by closing the game. After a level lost in play, its window has closed them already.
    /// </summary>
    internal static bool ShowsLostStreak => EventLevels.LastUnlocked > 1;

    internal Routine Start() => StartRoutine(nameof(WalkBack));

    /// <summary>The player has left the tournament's map.</summary>
    internal void Stop() => StopRoutine(nameof(WalkBack));

    /// <summary>The pin walks back level by level, and each turns grey as it is left.</summary>
    public IEnumerator<Wait> WalkBack()
    {
        const float startDelay = 1;
        yield return Wait.Seconds(startDelay);
        if (Map.LevelButtonRoot == null || Map.PlayerPin == null)
            yield break;

        var (levels, pin) = (Map.LevelButtonRoot, Map.PlayerPin);
        pin.Object.SetActive(true);
        EventLevelRing.Hide();
        Object.PlaySound(ResetSound);
        var cloud = levels.Find(CloudName);
        var lostLevel = Map.TournamentWalk.StartsOverFrom;
        for (var level = lostLevel; level > 1; level--)
        {
            if (Map.FindLevelButton(level) is not { } left || Map.FindLevelButton(level - 1) is not { } before)
                continue;
            CloseLevel(left, level, cloud);
            MovePin(pin, before);
            for (var time = 0f; time < StepTime; time += Clock.StepTime)
            {
                Scroll.FollowPin();
                yield return Wait.Frame;
            }
        }

        if (cloud != null)
            PutAway(cloud, levels);
        Restart();
    }

    /// <summary>The first level is the newest one again, and its window opens.</summary>
    private void Restart()
    {
        EventLevels.Load(UserProfile.PlayedEventName);
        UserProfile.SetCurrentLevel(1);
        Map.State.OpenLevelWindowLater();
        if (Object.GetInChildren<LevelsLeftText>() is { } levelsLeft)
            levelsLeft.SetText();
    }

    private static void MovePin(PlayerPin pin, SceneObject button)
    {
        pin.Object.Require<TournamentPinLayout>().LeanAwayFromRoad(button, StepTime);
        // On the ground, which glides meanwhile.
        var place = pin.Object.Parent!.ToLocal(button.Position + TournamentPin.AboveLevel);
        pin.Object.DoLocalMove(place, StepTime).SetEase(Ease.OutSine).SetIgnoreTimeScale(ignoreTimeScale: true);
    }

    private static void CloseLevel(SceneObject button, int level, SceneObject? cloud)
    {
        if (cloud != null)
            CoverWithCloud(cloud, button);
        button.ShowPart("disable", true);
        button.ShowPart("enable", false);
        if (button.Find("enable/star") is { } stars)
            EventLevelButton.SetStars(stars, 0);
        if (button.Find($"txt-level-{level}") is { } number)
            number.Require<TextView>().OutlineColor = EventLevelPainter.OtherLevelOutline;
    }

    private static void CoverWithCloud(SceneObject cloud, SceneObject button)
    {
        cloud.SetActive(false);
        cloud.SetParent(button, keepWorldTransform: false);
        cloud.AnchoredPosition = Vector2.Zero;
        cloud.SetActive(true);
    }

    private static void PutAway(SceneObject cloud, SceneObject levels)
    {
        cloud.SetParent(levels, keepWorldTransform: false);
        cloud.SetActive(false);
    }
}
