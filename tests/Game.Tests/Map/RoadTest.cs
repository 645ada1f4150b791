using Pelloria.Engine;

namespace Pelloria.Game.Tests.Map;

/// <summary>
/// Base of tests on the road of the map, which has a button for each level and shows ten lands at a time.
/// </summary>
public abstract class RoadTest : WindowPlayTest
{
    protected const int LandSize = 40;

    /// <summary>Levels whose buttons are there at the same time.</summary>
    protected const int BlockSize = 10 * LandSize;

    protected static MapController Map => MapController.Instance!;

    protected static MapRoad Road => MapRoad.Instance!;

    protected static SceneObject? Button(int level) => Road.LevelButtonRoot!.Find($"Level-{level}");

    /// <summary>The picture of a level's button.</summary>
    protected static string Look(int level) => Button(level)!.Require<ImageView>().Sprite;

    /// <summary>The button of a level is within the window. The road moves only up and down.</summary>
    protected static bool IsSeen(int level)
    {
        var button = Button(level)!;
        var place = Stage.Current.View.ToPixel(new System.Numerics.Vector2(button.Position.X, button.Position.Y));
        return button.ActiveInTree && place.Y > 0 && place.Y < Stage.Current.View.Pixels.Y;
    }

    protected static int StartOfBlock(int level) => (level - 1) / BlockSize * BlockSize + 1;
}
