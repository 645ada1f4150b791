using System.Globalization;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Has the pictures of the road drawn around the player's level before the road is shown. It goes when the road comes.</summary>
public sealed class RoadAhead : Component
{
    private const string LevelKey = "RoadLevel";
    private const int Lands = 10, Pictures = 7, Levels = 40;

    /// <summary>The road will open here next time.</summary>
    public static void Remember(int level) => Settings.SetInt(LevelKey, level);

    protected override void OnCreate()
    {
        var level = Math.Max(Settings.GetInt(LevelKey, 1), 1) - 1;
        // One picture below that of the level, and what a window shows above it.
        var first = level / Levels % Lands * Pictures + level % Levels * Pictures / Levels - 1;
        foreach (var ground in Object.Require("ground/Background").Children)
        {
            var place = (first++ + Lands * Pictures) % (Lands * Pictures);
            foreach (var part in ground.Children)
                part.Require<ImageView>().Sprite = string.Create(CultureInfo.InvariantCulture, $"country-{place / Pictures + 1}-{place % Pictures + 1}-{part.Name}");
        }
    }

    protected override void OnFrame()
    {
        if (MapRoad.Instance != null) Destroy(Object);
    }
}
