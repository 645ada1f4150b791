/*
 * Builds panels of goal rows by hand, calls LayOutRows in landscape and compares anchored
 * positions. Three rows must get fixed places, while five must be left alone.
 */
using System.Numerics;
using Pelloria.Engine;
using Xunit;

namespace Pelloria.Game.Tests.Level;

/// <summary>Where the goals stand on the level's screen.</summary>
public sealed class GoalRowLayoutTests : StageTest
{
    [Fact]
    public void In_a_wide_window_rows_stand_two_by_two()
    {
        GameStart.OpenScene("MainScene");
        Stage.Run(1);
        var panel = Rows("ObjJelly", "ObjStone", "ObjIng");
        // Set directly, without resizing the window, and before LayOutRows is called.
        OrientationDetector.Instance.SetOrientation(Orientation.Landscape);
        panel.LayOutRows();
        // In the order of the rows: two side by side, 71 apart, and the third 75 below, roughly
        // between them.
        Vector2 left = new(17, 0),
            right = new(88, 0),
            middleBelow = new(55, -75);
        Assert.Equal([left, right, middleBelow], panel.Object.Children.Select(row => row.AnchoredPosition));
        Assert.False(panel.Object.Require<HorizontalLayout>().Enabled);

        // There are no places for five: they stay where they are.
        var crowded = Rows("ObjJelly", "ObjStone", "ObjIng", "ObjSnow", "ObjEgg");
        // None of the places above, so a move of the first row would show.
        crowded.Object.Children[0].AnchoredPosition = new Vector2(1, 2);
        crowded.LayOutRows();
        Assert.Equal(new Vector2(1, 2), crowded.Object.Children[0].AnchoredPosition);
    }

    /// <summary>A panel with these goals.</summary>
    private static ObjectiveRowsLayout Rows(params string[] names)
    {
        var panel = new SceneObject("rows");
        panel.GetOrAddRect();
        panel.Add<HorizontalLayout>();
        foreach (var name in names)
        {
            var row = new SceneObject(name, panel);
            row.GetOrAddRect();
            row.Add<GridLayout>();
            foreach (var part in (string[])["img-objective", "txt-Count"])
                new SceneObject(part, row).GetOrAddRect();
            row.Require("txt-Count").Add<TextView>().Text = "12";
        }

        // Added last, when the rows and their parts already exist.
        return panel.Add<ObjectiveRowsLayout>();
    }
}
