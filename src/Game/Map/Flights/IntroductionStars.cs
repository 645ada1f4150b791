using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The three stars that a new player has won in the introduction. They come along to the map, and fly to level 1 there
/// while the clouds in front of the map clear. Then all that belongs to the introduction disappears.
/// </summary>
public sealed class IntroductionStars : Component
{
    /// <summary>Seconds in which the clouds clear.</summary>
    private const float FadeTime = 1.5f;

    /// <summary>Seconds from one star, or one sound, to the next.</summary>
    private const float StarInterval = 0.2f;

    /// <summary>Seconds until the stars begin to move, for which they stand apart, and until they disappear.</summary>
    private const float StartDelay = 0.1f,
        ApartPause = 0.3f,
        EndPause = 0.4f;

    /// <summary>Seconds from the end until the introduction is removed.</summary>
    private const float RemovalDelay = 0.5f;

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
        var firstLevel = road == null ? null : road.ButtonOf(1);
        if (firstLevel == null || Star1 == null || Star2 == null || Star3 == null)
        {
            EndIntroduction();
            yield break;
        }

        SceneObject[] stars = [Star1, Star2, Star3];
        // Until the stars land there, the level looks as if it had none.
        firstLevel.Require<ImageView>().Sprite = road!.Object.Require<RoadPainter>().CurrentLevelPicture;
        Show(Cloud, true);
        yield return Wait.Seconds(StartDelay);

        IntroStarMoves.MoveApart(stars);
        IntroStarMoves.MoveTogetherLater(stars);
        yield return Wait.Seconds(IntroStarMoves.SpreadTime);
        FadeCloud(0, FadeTime);
        IntroductionNote.NoteMapShown();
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

        CelebrateLanding(firstLevel);
        yield return Wait.Seconds(EndPause);
        HideAll(stars);
        // Draws the three stars of level 1, too.
        road.RedrawButtons(scrollsToPlayer: false);
        EndIntroduction();
    }

    private static void CelebrateLanding(SceneObject level)
    {
        var pin = Map.PlayerPin;
        if (pin != null)
            pin.StartRoutine(pin.Object.Require<PinCelebration>().Celebrate(level));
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
    private void EndIntroduction()
    {
        var isNewPlayer = newestLevelAtStart <= 1;
        if (isNewPlayer)
        {
            UserProfile.SetCurrentLevel(newestLevelAtStart + 1);
            Map.State.OpenLevelWindowLater();
        }

        IntroductionRoute.EndOnMap();
        IntroductionEnd.ResumeMap();
        CallLater(nameof(RemoveAll), RemovalDelay);
    }

    /// <summary>Removes the stars, and all that the introduction has left.</summary>
    public void RemoveAll()
    {
        if (LevelScreen.Instance != null)
            LevelScreen.Instance.OpenPowers();
        GameUIController.Instance.UICanvas.RemovePart("intro");
        OrientationDetector.Instance.UnlockOrientation(isForced: true);
        Destroy(Object);
    }
}
