using System.Numerics;
using Pelloria.Engine;
using static Pelloria.Game.Board;

namespace Pelloria.Game;

/// <summary>
/// Shows the water in a tray, and later the ice. A tray has four quarters, and each has a part of its own: 1 and 2
/// above, 3 and 4 below.
/// </summary>
internal static class TrayWater
{
    internal const int Quarters = 4;

    /// <summary>By quarter, from 1 on.</summary>
    private static readonly Vector3[] Places =
    [
        new(-0.162f, 0.17f, -1),
        new(0.162f, 0.17f, -1),
        new(-0.162f, -0.14f, -1),
        new(0.162f, -0.14f, -1),
    ];

    private static string NameOf(int quarter) => "fillWater-" + FormatNumber(quarter);

    internal static bool HasWater(SceneObject trayTile, int quarter) => FindWater(trayTile, quarter) != null;

    private static SceneObject? FindWater(SceneObject trayTile, int quarter) => trayTile.Find("root/" + NameOf(quarter));

    /// <summary>Water falls into a quarter.</summary>
    internal static void Pour(SceneObject trayTile, int quarter)
    {
        var water = Templates.Load("Prefabs/GamePlay/fillWater")?.Spawn(trayTile.Find("root"));
        if (water == null)
            return;
        water.Name = NameOf(quarter);
        water.LocalPosition = Places[quarter - 1];
        var isLeft = quarter % 2 == 1;
        water.LocalScale = new Vector3(isLeft ? -1 : 1, 1, 1);
        TriggerAnimation(water, "water-level", "land");
    }

    /// <returns>The pieces of ice that the water has become.</returns>
    internal static List<SceneObject> Freeze(SceneObject trayTile)
    {
        List<SceneObject> ice = [];
        for (var quarter = 1; quarter <= Quarters; quarter++)
        {
            if (FindWater(trayTile, quarter) is not { } cube)
                continue;
            SetPicture(cube.Find("water-level"), "ice");
            ice.Add(cube);
        }

        return ice;
    }
}
