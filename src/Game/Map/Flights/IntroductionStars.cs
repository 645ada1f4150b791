using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The three stars that a new player wins in the introductory level. They fly from the bar to a portal, hover there
/// until the map is shown, and land on level 1.
/// </summary>
public sealed class IntroductionStars : Component
{
    /// <summary>A star is one unit wide, so this is its width in units of the window.</summary>
    private static readonly Vector3 HoveringScale = new(113.6f, 113.6f, 1);

    /// <summary>In front of the portal.</summary>
    private const float Depth = -8;

    /// <summary>Seconds from one star, or one sound, to the next.</summary>
    private const float StarInterval = 0.2f;

    public static IntroductionStars? Instance { get; private set; }

    public List<SceneObject> Stars = [];

    /// <summary>Where each of the stars hovers.</summary>
    public List<SceneObject> Places = [];

    [Names(NameOf.Sound)]
    public string SpreadSound = "",
        LandingSound = "";

    /// <summary>The player's newest level when the introduction began.</summary>
    private int newestLevelAtStart;

    private static MapController Map => MapController.Instance!;

    protected override void OnCreate()
    {
        if (Instance == null)
            Instance = this;
        else
            Destroy(Object);
    }

    protected override void OnStart() => newestLevelAtStart = UserProfile.LastUnlockedLevel;

    // ---- In the level ----

    /// <summary>A star leaves its place at the bar, and grows on its way to where it hovers.</summary>
    /// <param name="number">1 for the first star.</param>
    internal void FlyFromBar(int number)
    {
        const float growthTime = 0.5f;
        var star = Stars[number - 1];
        var place = StarBar.Place(number);
        var start = place == null ? Vector3.Zero : place.Position;
        star.LocalScale = Vector3.One;
        star.SetActive(true);
        star.DoScale(HoveringScale, growthTime).SetEase(Ease.Linear);
        star.GetOrAdd<StarFlight>().StartAnimation(start with { Z = Depth }, HoveringPlace(number));
    }

    /// <summary>For the developer panel: shows all stars where they hover.</summary>
    internal void ShowHovering()
    {
        for (var number = 1; number <= Stars.Count; number++)
        {
            var star = Stars[number - 1];
            (star.Position, star.LocalScale) = (HoveringPlace(number), HoveringScale);
            star.SetActive(true);
        }
    }

    private Vector3 HoveringPlace(int number) => Places[number - 1].Position with { Z = Depth };

    // ---- On the map ----

    public void LandOnMap() => StartRoutine(Land());

    private IEnumerator<Wait> Land()
    {
        const float cleanUpDelay = 0.5f;
        var road = MapRoad.Instance;
        if (road != null && road.FindLevelButton(1) is { } firstLevel)
        {
            // Until the stars land there, the level looks as if it had none.
            firstLevel.Require<ImageView>().Sprite = road.Object.Require<RoadPainter>().CurrentLevelPicture;
            yield return StartRoutine(MoveApart());
            yield return StartRoutine(FlyTo(firstLevel));
            // Draws the three stars of level 1, too.
            road.RedrawButtons(scrollsToPlayer: false);
        }

        IntroductionEnd.ContinueOnMap(newestLevelAtStart);
        CallLater(nameof(CleanUp), cleanUpDelay);
    }

    public void CleanUp() => IntroductionEnd.CleanUp();

    private IEnumerator<Wait> MoveApart()
    {
        const float startDelay = 0.1f,
            apartPause = 0.8f;
        yield return Wait.Seconds(startDelay);
        IntroStarMoves.MoveApart(Stars);
        Map.Object.PlaySound(SpreadSound);
        yield return Wait.Seconds(IntroStarMoves.SpreadTime);
        PhoneSettings.SetIntroductionStep(IntroductionStep.MapShown);
        yield return Wait.Seconds(apartPause);
    }

    private IEnumerator<Wait> FlyTo(SceneObject level)
    {
        const float endPause = 0.4f;
        for (var index = 0; index < Stars.Count; index++)
        {
            IntroStarMoves.FlyToLevel(Stars[index], index, level);
            yield return Wait.Seconds(StarInterval);
        }

        // The first star is about to land now, and the others follow in the same interval.
        for (var landed = 0; landed < Stars.Count; landed++)
        {
            Map.Object.PlaySound(LandingSound);
            yield return Wait.Seconds(StarInterval);
        }

        var pin = Map.PlayerPin;
        if (pin != null)
            pin.StartRoutine(pin.Object.Require<PinCelebration>().Celebrate(level));
        yield return Wait.Seconds(endPause);
        Stars.ForEach(star => star.SetActive(false));
    }
}
