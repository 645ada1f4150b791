using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// The ten lands of the road's ground. A land is a piece of ground with pictures and forty level buttons. Together they
/// stand for any ten episodes in a row.
/// </summary>
internal sealed class RoadLands
{
    /// <summary>Height of a land, in units of the ground.</summary>
    internal const int LandHeight = 4480;

    /// <param name="ground">Holds the pictures.</param>
    /// <param name="levelButtons">Holds the buttons.</param>
    /// <param name="places">Where the buttons of a land stand, counted from the middle of its lower edge. Every other
    /// land mirrors them.</param>
    internal RoadLands(SceneObject ground, SceneObject levelButtons, List<Vector2> places)
    {
        const int count = MapRoad.LevelsPerBlock / UserProfile.LevelsPerEpisode;
        var background = ground.Require("Background");
        All =
        [
            .. Enumerable
                .Range(0, count)
                .Select(index => new RoadLand(
                    FindPictures(background, index),
                    PlaceButtons(levelButtons, index, places)
                )),
        ];
    }

    /// <summary>From the foot of the ground upwards.</summary>
    internal List<RoadLand> All { get; }

    internal RoadLand First => All[0];

    internal RoadLand Last => All[^1];

    /// <summary>False for all levels before the first call of <see cref="ShowEpisodes"/>.</summary>
    internal bool ContainsLevel(int level) =>
        First.EpisodeNumber > 0 && First.StartLevel <= level && level <= Last.EndLevel;

    /// <summary>Makes the lands stand for ten episodes in a row.</summary>
    internal void ShowEpisodes(int first)
    {
        for (var index = 0; index < All.Count; index++)
        {
            var land = All[index];
            land.SetEpisode(first + index);
            for (var button = 0; button < land.LevelButtons.Count; button++)
                RoadButton.SetLevel(land.LevelButtons[button], land.StartLevel + button);
        }
    }

    // ---- Finding them on the ground ----

    /// <summary>They are called "1-1", "1-2" and so on for the first land, "2-1" for the next.</summary>
    /// <param name="landIndex">Counted from 0 at the foot of the ground.</param>
    private static List<SceneObject> FindPictures(SceneObject background, int landIndex)
    {
        List<SceneObject> pictures = [];
        while (background.Find($"{landIndex + 1}-{pictures.Count + 1}") is { } picture)
            pictures.Add(picture);
        return pictures;
    }

    /// <summary>Finds the land's level buttons, and puts them in their places.</summary>
    private static List<SceneObject> PlaceButtons(SceneObject levelButtons, int landIndex, List<Vector2> places)
    {
        List<SceneObject> buttons = [];
        for (var index = 0; index < UserProfile.LevelsPerEpisode; index++)
        {
            // Until ShowEpisodes renames them, the buttons are called after the first levels of the game.
            var level = landIndex * UserProfile.LevelsPerEpisode + index + 1;
            var button = levelButtons.Require($"Level-{level}");
            if (index < places.Count)
                button.AnchoredPosition = PlaceOnGround(landIndex, places[index]);
            buttons.Add(button);
        }

        return buttons;
    }

    private static Vector2 PlaceOnGround(int landIndex, Vector2 placeInLand)
    {
        var isMirrored = landIndex % 2 == 1;
        var x = isMirrored ? -placeInLand.X : placeInLand.X;
        var foot = landIndex * LandHeight;
        return new Vector2(x, foot + placeInLand.Y);
    }
}
