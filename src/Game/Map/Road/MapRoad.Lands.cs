using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Finds the ten lands of the road's ground, puts their level buttons in place, and switches on only those lands that
/// are near the view.
/// </summary>
public sealed partial class MapRoad
{
    /// <summary>Height of a land, in units of the ground.</summary>
    internal const int EpisodeHeight = 4480;

    private readonly List<RoadEpisode> episodes = [];

    /// <summary>The lands that are shown, from the foot of the road upwards.</summary>
    public IReadOnlyList<RoadEpisode> Episodes => episodes;

    /// <summary>
    /// Where the buttons of a land stand, counted from the middle of its lower edge. Every other land mirrors them.
    /// </summary>
    public List<Vector2> Places { get; set; } = [];

    private void FindEpisodes()
    {
        var lands = UserProfile.LevelsPerMapContent / UserProfile.LevelsPerEpisode;
        for (var land = 0; land < lands; land++)
            episodes.Add(new RoadEpisode(FindPictures(land), PlaceButtons(land)));
    }

    /// <summary>They are called "1-1", "1-2" and so on for the first land, "2-1" for the next.</summary>
    /// <param name="land">Counted from 0 at the foot of the ground.</param>
    private List<SceneObject> FindPictures(int land)
    {
        var background = Ground!.Require("Background");
        List<SceneObject> pictures = [];
        while (background.Find($"{land + 1}-{pictures.Count + 1}") is { } picture)
            pictures.Add(picture);
        return pictures;
    }

    private List<SceneObject> PlaceButtons(int land)
    {
        List<SceneObject> buttons = [];
        for (var place = 0; place < UserProfile.LevelsPerEpisode; place++)
        {
            var level = land * UserProfile.LevelsPerEpisode + place + 1;
            var button = LevelButtonRoot!.Require($"Level-{level}");
            if (place < Places.Count)
                button.AnchoredPosition = PlaceOnGround(land, Places[place]);
            buttons.Add(button);
        }

        return buttons;
    }

    /// <param name="placeInLand">One of <see cref="Places"/>.</param>
    private static Vector2 PlaceOnGround(int land, Vector2 placeInLand)
    {
        var isMirrored = land % 2 == 1;
        return new Vector2(isMirrored ? -placeInLand.X : placeInLand.X, land * EpisodeHeight + placeInLand.Y);
    }

    // ---- Which of them are on ----

    /// <summary>
    /// The ground has moved since <see cref="FollowScrolling"/> has looked last. Its speed would not tell: the wheel
    /// and glides move it without one.
    /// </summary>
    private bool hasMoved;

    private void OnScrolled(Vector2 place) => hasMoved = true;

    public void FollowScrolling()
    {
        if (!hasMoved)
            return;
        hasMoved = false;
        ShowEpisodesNear((int)MathF.Abs(Ground!.AnchoredPosition.Y / Ground.LocalScale.Y));
    }

    /// <summary>
    /// Switches on the lands that can be seen soon, and all others off. A land is on from one land's height below its
    /// own foot to two above it.
    /// </summary>
    /// <param name="place">How far up the ground is scrolled, in its own units.</param>
    private void ShowEpisodesNear(int place)
    {
        foreach (var land in Episodes)
        {
            var aboveFoot = place - land.Pictures[0].LocalPosition.Y;
            if (aboveFoot is >= -EpisodeHeight and <= 2 * EpisodeHeight)
                land.Activate();
            else
                land.Deactivate();
        }
    }

    /// <summary>Whether the player looks at the land of this level.</summary>
    internal bool ShowsEpisodeOf(int level)
    {
        var middleOfView = Ground!.Parent!.Rect!.Size.Y / 2;
        var seenPlace = (middleOfView - Ground.AnchoredPosition.Y) / Ground.LocalScale.Y;
        var land = Math.Clamp((int)(seenPlace / EpisodeHeight), 0, Episodes.Count - 1);
        return Episodes[land].HoldsLevel(level);
    }
}
