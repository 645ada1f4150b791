using System.Numerics;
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

    /// <summary>Seconds in which the stars move apart, and after which they move together again.</summary>
    private const float SpreadTime = 0.5f,
        SpreadPause = 2.5f;

    /// <summary>
    /// How far the first and the second star move to the side, how far both rise, and how far the third one does, in
    /// units of the scene.
    /// </summary>
    private const float LeftWay = 1.2f,
        RightWay = 0.9f,
        SideRise = 0.9f,
        MiddleRise = 1.2f;

    /// <summary>Seconds that the stars stand apart, and from the last sound until all of them disappear.</summary>
    private const float ApartPause = 0.3f,
        EndPause = 0.4f;

    /// <summary>Where the picture of a won level has its three stars, and how wide they are there.</summary>
    private static readonly (Vector3 Place, float Width)[] Slots =
    [
        (new(-27, -23, 0), 26),
        (new(0, -29, 0), 31),
        (new(27, -23, 0), 26),
    ];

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
        SceneObject?[] stars = [Star1, Star2, Star3];
        var road = MapRoad.Instance;
        var firstLevel = road == null || road.LevelButtonRoot == null ? null : road.LevelButtonRoot.Find("Level-1");
        if (firstLevel == null || stars.Contains(null))
        {
            GoOnWithMap();
            yield break;
        }

        // It gets its stars when they land.
        firstLevel.Require<ImageView>().Sprite = road!.CurrentLevelPicture;
        Show(Cloud, true);
        yield return Wait.Seconds(0.1f);

        MoveApart(stars);
        MoveTogetherLater(stars);
        yield return Wait.Seconds(SpreadTime);
        FadeCloud(0, FadeTime);
        Settings.SetInt(PlayerPin.IntroducedKey, 1);
        yield return Wait.Seconds(SpreadTime + ApartPause);

        for (var star = 0; star < stars.Length; star++)
        {
            FlyToLevel(stars[star]!, star + 1, firstLevel.ToWorld(Slots[star].Place));
            yield return Wait.Seconds(StarInterval);
        }

        for (var landed = 0; landed < stars.Length; landed++)
        {
            Map.Object.PlaySound(FlightSound);
            yield return Wait.Seconds(StarInterval);
        }

        if (Map.PlayerPin != null)
            Map.PlayerPin.StartRoutine(Map.PlayerPin.CelebrateNewLevel(firstLevel));
        yield return Wait.Seconds(EndPause);
        HideAll(stars);
        road.RedrawButtons(scrollsToPlayer: false);
        GoOnWithMap();
    }

    private static void MoveApart(SceneObject?[] stars) => Move(stars, way: 1, growth: 0.7f, delay: StarInterval);

    private static void MoveTogetherLater(SceneObject?[] stars) => Move(stars, way: -1, growth: 1, delay: SpreadPause);

    /// <param name="way">1 moves the stars apart, -1 together again.</param>
    /// <param name="growth">How much larger they become meanwhile.</param>
    private static void Move(SceneObject?[] stars, int way, float growth, float delay)
    {
        // Upright there is less room beside them.
        var room = MathF.Min(Stage.Current.View.Aspect, 1);
        Vector3[] ways = [new(-LeftWay * room, SideRise, 0), new(RightWay * room, SideRise, 0), new(0, MiddleRise, 0)];
        for (var number = 0; number < stars.Length; number++)
        {
            var star = stars[number]!;
            star.DoMove(ways[number] * way, SpreadTime).SetRelative().SetDelay(delay).SetEase(Ease.Linear);
            star.DoScale(new Vector3(growth), SpreadTime).SetRelative().SetDelay(delay).SetEase(Ease.Linear);
        }
    }

    /// <summary>Lets a star fly to its place on the level button, with a tail.</summary>
    private static void FlyToLevel(SceneObject star, int number, Vector3 target)
    {
        star.ShowPart($"Star_Perspective{number}/star_float trail update", false);
        star.ShowPart("try trail", true);
        var flight = star.GetOrAdd<StarFlight>();
        star.DoScale(new Vector3(Slots[number - 1].Width), flight.TimeToTravel);
        flight.StartAnimation(star.Position, target with { Z = star.Position.Z });
    }

    private void HideAll(SceneObject?[] stars)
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

        Introduction.EndOnMap();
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
