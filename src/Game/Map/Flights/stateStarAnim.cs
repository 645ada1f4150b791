/*
 * Plays the end of the introduction on the map as one timed routine: the three stars spread, the
 * cloud fades, the stars fly to the slots of the first level, and that level's own stars take
 * their place. starAnimtioncall starts it, and SlerpTest5_1 carries each star. Whether or not the
 * stars could fly, HandBack gives control to the map, and destroythis clears up half a second
 * later.
 */
using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The three stars of the introduction fly into those of the first level, and the clouds before the map clear.</summary>
public sealed class stateStarAnim : Component
{
    private const float Grown = 9, MiddleGrown = 10, GrowTime = 1.5f, Part = 0.2f, SpreadTime = 0.5f, SpreadPause = 2.5f;

    public static stateStarAnim? instance;

    public SceneObject? stateStar1, stateStar2, stateStar3, cloudbg, cloudfg;

    /// <summary>The newest level when the introduction began.</summary>
    public int OldLastUnlockedlevel;

    [Names(NameOf.Sound)]
    public string starGoing = "";

    private static EpisodeScreenManager Map => EpisodeScreenManager.instance!;

    /// <summary>
    /// Looked up at each use and possibly null; Show and FadeCloud then do nothing.
    /// </summary>
    private static SceneObject? Cloud => GameUIController.instance.UICanvas!.Find("cloud");

    protected override void OnCreate()
    {
        // The first one stays the instance; a later one removes its whole object.
        if (instance == null) instance = this;
        else Destroy(Object);
    }

    /// <summary>
    /// Kept from the start, because HandBack judges by it whether the player is new and which level
    /// comes next.
    /// </summary>
    protected override void OnStart() => OldLastUnlockedlevel = UserProfile.LastUnlokedLevel;

    public void starAnimtioncall() => StartRoutine(nameof(starAnimtion));

    public IEnumerator<Wait> starAnimtion()
    {
        SceneObject?[] stars = [stateStar1, stateStar2, stateStar3];
        var first = Map._container_episodeLevel == null ? null : Map._container_episodeLevel.Find("Level-1");
        var slots = first == null ? null : first.Find("enable/star");
        if (first == null || slots == null || stars.Contains(null))
        {
            // Without the level, its slots or one of the stars nothing can fly, but the map must
            // still go on.
            HandBack();
            yield break;
        }

        // The first level's number counted over the episodes: with 20 levels in each, episode 3
        // shows 20 * 2 + 1 = 41. Max lets episode 0 count as the first.
        if (first.Find("txt-level-1") is { } number) number.Require<TextView>().Text = (UserProfile.EpisodeTotalLevels * Math.Max(Map.EpisodeData._currentEpisodeNumber - 1, 0) + 1).ToString(CultureInfo.InvariantCulture);
        first.Require("enable").Require<ImageView>().Sprite = Map.img_currentLevel;
        Show(Cloud, true);
        yield return Wait.Seconds(0.1f);
        Spread(stars, 1, 0.7f, Part);
        Spread(stars, -1, 1, SpreadPause);
        yield return Wait.Seconds(SpreadTime);
        FadeCloud(0, GrowTime);
        // While this is 1, MoveToPath leaves out the stars and the pause for the won level, unless
        // the player is already past level 2.
        Settings.SetInt(EpisodeScreenFrameMove.IntroducedKey, 1);
        yield return Wait.Seconds(SpreadTime + 0.3f);
        for (var star = 0; star < stars.Length; star++)
        {
            LetGo(stars[star]!, star + 1, slots.Require($"star_{star + 1}").Position);
            yield return Wait.Seconds(Part);
        }

        // The first star left 0.6 seconds ago. These sounds take another 0.6, so they end about
        // when the third star, which left 0.4 seconds after the first, completes its default
        // flight of 0.8.
        for (var sound = 0; sound < 3; sound++)
        {
            Map.Object.audio_playOneShot(starGoing);
            yield return Wait.Seconds(Part);
        }

        // Runs on the frame's component and is not waited for: on the road the mark takes 2
        // seconds, but this object goes after about 0.9.
        if (Map._movingObject != null) Map._movingObject.StartRoutine(Map._movingObject.SetLevelUnlockParticle(first, true));
        yield return Wait.Seconds(0.4f);
        // Makes the cloud opaque again before it is hidden, so that it does not stay faded for its
        // next use.
        FadeCloud(1, 0);
        foreach (var part in (ReadOnlySpan<SceneObject?>)[Cloud, .. stars, cloudbg, cloudfg]) Show(part, false);
        for (var star = 1; star <= stars.Length; star++) slots.ShowPart($"star_{star}", true);
        HandBack();
    }

    /// <summary>The stars move apart and, the other way, together again, and grow meanwhile.</summary>
    private static void Spread(SceneObject?[] stars, int way, float growth, float delay)
    {
        Vector3[] ways = [new(-1.2f, 0.9f, 0), new(0.9f, 0.9f, 0), new(0, 1.2f, 0)];
        for (var star = 0; star < stars.Length; star++)
        {
            // Relative, so the values are added to the star's own: with way 1 the first star moves
            // by (-1.2, 0.9), with -1 by (1.2, -0.9). The scale grows by growth either way.
            stars[star]!.DoMove(ways[star] * way, SpreadTime).SetRelative().SetDelay(delay).SetEase(Ease.Linear);
            stars[star]!.DoScale(new Vector3(growth), SpreadTime).SetRelative().SetDelay(delay).SetEase(Ease.Linear);
        }
    }

    private static void LetGo(SceneObject star, int number, Vector3 target)
    {
        star.ShowPart($"Star_Perspective{number}/star_float trail update", false);
        star.ShowPart("try trail", true);
        star.DoScale(new Vector3(number == 2 ? MiddleGrown : Grown), GrowTime);
        // Tag 0 is neither of the two special ones, so the star takes the widest bend and turns to
        // point ahead.
        star.GetOrAdd<SlerpTest5_1>().startAnimation(star.Position, target, 0);
    }

    private static void FadeCloud(float alpha, float time)
    {
        if (Cloud != null) Cloud.Require<ImageView>().DoFade(alpha, time);
    }

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null) part.SetActive(shown);
    }

    /// <summary>The map goes on: for a new player with the window of the second level.</summary>
    private void HandBack()
    {
        // A start at level 1 makes level 2 the current one and asks for the boost screen; a start
        // at level 5 changes neither, and clears _unlockLevel.
        var isNew = OldLastUnlockedlevel <= 1;
        Map.EpisodeData._unlockLevel = isNew;
        if (isNew)
        {
            UserProfile.SetCurrentLevel(OldLastUnlockedlevel + 1);
            Map.EpisodeData._callBoostScreen = true;
        }

        EpisodeScreenManager.IntroAnimationRunning = false;
        Map.StartRoutine(nameof(EpisodeScreenManager.StarAnimationForIntroScreen));
        CallLater(nameof(destroythis), 0.5f);
    }

    /// <summary>
    /// Reached from HandBack on either path. It lifts the power and orientation locks and takes the
    /// introduction off the canvas before its own object goes.
    /// </summary>
    public void destroythis()
    {
        if (GamePlayUI.instance != null) GamePlayUI.instance.isPowerInUse = false;
        GameUIController.instance.UICanvas.RemovePart("intro");
        OrientationDetector.instance.UnlockOrientation(true);
        Destroy(Object);
    }
}
