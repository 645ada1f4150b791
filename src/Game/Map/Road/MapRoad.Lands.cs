using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The ten lands of the road's ground. A land is a piece of ground with pictures and forty level buttons, and shows one
/// episode at a time. Puts the buttons in place, and switches on only those lands that are near the view.
/// </summary>
public sealed partial class MapRoad
{
    /// <summary>Height of a land, in units of the ground.</summary>
    internal const int LandHeight = 4480;

    private readonly List<RoadLand> lands = [];

    /// <summary>All ten, from the foot of the ground upwards.</summary>
    public IReadOnlyList<RoadLand> Lands => lands;

    /// <summary>
    /// Where the buttons of a land stand, counted from the middle of its lower edge. Every other land mirrors them.
    /// </summary>
    public List<Vector2> Places { get; set; } = [];

    private void FindLands()
    {
        var count = UserProfile.LevelsPerMapContent / UserProfile.LevelsPerEpisode;
        for (var index = 0; index < count; index++)
            lands.Add(new RoadLand(FindPictures(index), PlaceButtons(index)));
    }

    /// <summary>They are called "1-1", "1-2" and so on for the first land, "2-1" for the next.</summary>
    /// <param name="landIndex">Counted from 0 at the foot of the ground.</param>
    private List<SceneObject> FindPictures(int landIndex)
    {
        var background = Ground!.Require("Background");
        List<SceneObject> pictures = [];
        while (background.Find($"{landIndex + 1}-{pictures.Count + 1}") is { } picture)
            pictures.Add(picture);
        return pictures;
    }

    /// <summary>Finds the land's level buttons, and puts them in their places.</summary>
    private List<SceneObject> PlaceButtons(int landIndex)
    {
        List<SceneObject> buttons = [];
        for (var index = 0; index < UserProfile.LevelsPerEpisode; index++)
        {
            // Until ShowBlock renames them, the buttons are called after the first levels of the game.
            var level = landIndex * UserProfile.LevelsPerEpisode + index + 1;
            var button = LevelButtonRoot!.Require($"Level-{level}");
            if (index < Places.Count)
                button.AnchoredPosition = PlaceOnGround(landIndex, Places[index]);
            buttons.Add(button);
        }

        return buttons;
    }

    /// <param name="placeInLand">One of <see cref="Places"/>.</param>
    private static Vector2 PlaceOnGround(int landIndex, Vector2 placeInLand)
    {
        var isMirrored = landIndex % 2 == 1;
        var x = isMirrored ? -placeInLand.X : placeInLand.X;
        var foot = landIndex * LandHeight;
        return new Vector2(x, foot + placeInLand.Y);
    }

    // ---- Which of them are on ----

    /// <summary>
    /// The ground has moved since <see cref="FollowScrolling"/> has looked last. Its speed would not tell: the wheel
    /// and glides move it without one.
    /// </summary>
    private bool hasMoved;

    private void OnScrolled(Vector2 position) => hasMoved = true;

    public void FollowScrolling()
    {
        if (!hasMoved)
            return;
        hasMoved = false;
        var scrolledUp = MathF.Abs(Ground!.AnchoredPosition.Y / Ground.LocalScale.Y);
        ShowLandsNear((int)scrolledUp);
    }

    /// <summary>
    /// Switches on the lands that can be seen soon, and all others off. A land is on from one land's height below its
    /// own foot to two above it.
    /// </summary>
    /// <param name="scrolledUp">How far up the ground is scrolled, in its own units.</param>
    private void ShowLandsNear(int scrolledUp)
    {
        foreach (var land in Lands)
        {
            var aboveFoot = scrolledUp - land.Pictures[0].LocalPosition.Y;
            var isNear = aboveFoot is >= -LandHeight and <= 2 * LandHeight;
            if (isNear)
                land.Activate();
            else
                land.Deactivate();
        }
    }

    /// <summary>Whether this level's land lies in the middle of the view.</summary>
    internal bool ShowsLandOf(int level)
    {
        var middleOfView = Ground!.Parent!.Rect!.Size.Y / 2;
        var seenHeight = (middleOfView - Ground.AnchoredPosition.Y) / Ground.LocalScale.Y;
        var seenLand = Math.Clamp((int)(seenHeight / LandHeight), 0, Lands.Count - 1);
        return Lands[seenLand].HoldsLevel(level);
    }
}
