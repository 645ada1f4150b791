using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Ends the introduction on the map: the three stars that a new player has won there fly to the first level, while the
/// clouds before the map clear. Then the map goes on.
/// </summary>
public sealed class IntroductionStars : Component
{
    /// <summary>Seconds in which the clouds clear.</summary>
    private const float FadeTime = 1.5f;

    /// <summary>Seconds from one star, or one sound, to the next.</summary>
    private const float StarInterval = 0.2f;

    /// <summary>Seconds that the stars stand apart, and from the last sound until all of them disappear.</summary>
    private const float ApartPause = 0.3f,
        EndPause = 0.4f;

    public static IntroductionStars? Instance { get; private set; }

    public SceneObject? Star1,
        Star2,
        Star3,
        CloudBehind,
        CloudInFront;

    /// <summary>The player's newest level when the introduction began.</summary>
    private int newestLevelAtStart;

    [Names(NameOf.Sound)]
    public string FlightSound = "";

    private static MapController Map => MapController.Instance!;

    private static SceneObject? Cloud => GameUIController.Instance.UICanvas!.Find("cloud");

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        else
            Destroy(Object);
    }

    protected override void OnStart() => newestLevelAtStart = UserProfile.LastUnlockedLevel;

    public void StartFlight() => StartRoutine(nameof(FlyStars));

    public IEnumerator<Wait> FlyStars()
    {
        var road = MapRoad.Instance;
        var firstLevel = road == null || road.LevelButtonRoot == null ? null : road.LevelButtonRoot.Find("Level-1");
        if (firstLevel == null || Star1 == null || Star2 == null || Star3 == null)
        {
            GoOnWithMap();
            yield break;
        }

        SceneObject[] stars = [Star1, Star2, Star3];
        // It gets its stars when they land.
        firstLevel.Require<ImageView>().Sprite = road!.Object.Require<RoadPainter>().CurrentLevelPicture;
        Show(Cloud, true);
        yield return Wait.Seconds(0.1f);

        IntroStarMoves.MoveApart(stars);
        IntroStarMoves.MoveTogetherLater(stars);
        yield return Wait.Seconds(IntroStarMoves.SpreadTime);
        FadeCloud(0, FadeTime);
        Settings.SetInt(TournamentPin.IntroducedKey, 1);
        yield return Wait.Seconds(IntroStarMoves.SpreadTime + ApartPause);

        for (var star = 0; star < stars.Length; star++)
        {
            IntroStarMoves.FlyToLevel(stars[star], star, firstLevel);
            yield return Wait.Seconds(StarInterval);
        }

        for (var landed = 0; landed < stars.Length; landed++)
        {
            Map.Object.PlaySound(FlightSound);
            yield return Wait.Seconds(StarInterval);
        }

        if (Map.PlayerPin != null)
            Map.PlayerPin.StartRoutine(Map.PlayerPin.Object.Require<PinCelebration>().Celebrate(firstLevel));
        yield return Wait.Seconds(EndPause);
        HideAll(stars);
        road.RedrawButtons(scrollsToPlayer: false);
        GoOnWithMap();
    }

    private void HideAll(SceneObject[] stars)
    {
        // Opaque again for whoever shows it next.
        FadeCloud(1, 0);
        Show(Cloud, false);
        foreach (var star in stars)
            Show(star, false);
        Show(CloudBehind, false);
        Show(CloudInFront, false);
    }

    private static void FadeCloud(float alpha, float time)
    {
        if (Cloud != null)
            Cloud.Require<ImageView>().DoFade(alpha, time);
    }

    private static void Show(SceneObject? part, bool shown)
    {
        if (part != null)
            part.SetActive(shown);
    }

    /// <summary>The map goes on: for a new player with the window of the second level.</summary>
    private void GoOnWithMap()
    {
        if (newestLevelAtStart <= 1)
        {
            UserProfile.SetCurrentLevel(newestLevelAtStart + 1);
            Map.State.OpenLevelWindowLater();
        }

        IntroductionRoute.EndOnMap();
        IntroductionEnd.GoOn();
        CallLater(nameof(RemoveAll), 0.5f);
    }

    /// <summary>Removes the stars, and all that the introduction has left.</summary>
    public void RemoveAll()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.OpenPowers();
        GameUIController.Instance.UICanvas.RemovePart("intro");
        OrientationDetector.Instance.UnlockOrientation(true);
        Destroy(Object);
    }
}
