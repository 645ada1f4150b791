using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Loads the pictures around the player's level while the game starts, so that the road can be shown without a pause:
/// draws them far out of sight, and disappears as soon as the road is there.
/// </summary>
public sealed class RoadAhead : Component
{
    /// <summary>
    /// Settings key: the player's level when the road was shown last. The records that tell it are not read yet when
    /// this begins.
    /// </summary>
    private const string LevelKey = "RoadLevel";

    /// <summary>There are pictures of ten lands. The eleventh land looks like the first.</summary>
    private const int Lands = 10,
        PicturesInLand = 7,
        LevelsInLand = UserProfile.LevelsPerEpisode;

    private const int AllPictures = Lands * PicturesInLand;

    public static void Remember(int level) => Settings.SetInt(LevelKey, level);

    protected override void OnCreate()
    {
        var level = Math.Max(Settings.GetInt(LevelKey, 1), 1);
        // A window also shows the picture below the level's own, and some above it.
        var pictureNumber = InCircle(PictureBehind(level) - 1);
        foreach (var ground in Object.Require("ground/Background").Children)
        {
            Draw(ground, pictureNumber);
            pictureNumber = InCircle(pictureNumber + 1);
        }
    }

    /// <summary>Above the last picture comes the first one again, and below the first one is the last.</summary>
    private static int InCircle(int pictureNumber) => (pictureNumber + AllPictures) % AllPictures;

    /// <summary>
    /// The picture on which a level stands, counted from 0 over all lands: 0 for level 1, and 7 for level 41, the first
    /// one of the second land.
    /// </summary>
    private static int PictureBehind(int level)
    {
        var levelsBefore = level - 1;
        var land = levelsBefore / LevelsInLand % Lands;
        var pictureInLand = levelsBefore % LevelsInLand * PicturesInLand / LevelsInLand;
        return land * PicturesInLand + pictureInLand;
    }

    /// <param name="pictureNumber">As in <see cref="PictureBehind"/>.</param>
    private static void Draw(SceneObject ground, int pictureNumber)
    {
        foreach (var part in ground.Children)
            part.Require<ImageView>().Sprite = string.Create(
                CultureInfo.InvariantCulture,
                $"country-{pictureNumber / PicturesInLand + 1}-{pictureNumber % PicturesInLand + 1}-{part.Name}"
            );
    }

    protected override void OnFrame()
    {
        if (MapRoad.Instance != null)
            Destroy(Object);
    }
}
