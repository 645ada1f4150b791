using System.Globalization;
using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Empties the panels that show the goals when a level has ended.</summary>
internal static class TopPanels
{
    internal static void Reset(LevelScreen screen)
    {
        ResetRows(screen.ObjectiveRoot, ResetGoalRow);
        ResetRows(screen.BossObjectiveContainer, ResetBossRow);
        ResetBossColours(screen.BossObjectiveContainer);
        screen.Object.ShowPart(LevelScreen.LevelNumber, false);
        screen.Object.ShowPart("SafeArea/Top-Panel", false);
    }

    /// <summary>
    /// Hides the rows of a panel, and gives them back the names by which the next level finds free ones: "objective-1"
    /// and so on.
    /// </summary>
    private static void ResetRows(SceneObject? panel, Action<SceneObject> reset)
    {
        if (panel == null)
            return;
        var number = 0;
        foreach (var row in panel.Children)
        {
            Tween.Stop(row, withChildren: true);
            row.LocalScale = Vector3.One;
            row.SetActive(false);
            row.Name = "objective-" + (++number).ToString(CultureInfo.InvariantCulture);
            reset(row);
        }
    }

    /// <summary>Undoes what was done to the row when its goal was met: a tick took the place of the number.</summary>
    private static void ResetGoalRow(SceneObject row)
    {
        if (row.Find(ObjectiveRow.Count) is { } count)
        {
            var layout = count.Parent!.Get<LayoutGroup>();
            if (layout != null)
                layout.Enabled = true;
            count.SetActive(true);
        }

        if (row.Find(ObjectiveRow.Icon) is { } icon)
        {
            icon.LocalScale = Vector3.One;
            if (icon.Get<ImageView>() is { } image)
                image.Color = Color.White;
        }

        if (row.Find(ObjectiveRow.Tick) is { } tick)
        {
            tick.SetActive(false);
            tick.AnchoredPosition = Vector2.Zero;
        }
    }

    /// <summary>A colour that hurts the boss has a picture, and no number.</summary>
    private static void ResetBossRow(SceneObject row)
    {
        row.ShowPart(ObjectiveRow.Icon, true);
        row.ShowPart(ObjectiveRow.Count, false);
    }

    private static void ResetBossColours(SceneObject? panel)
    {
        // BossColoursLayout has moved the first colour.
        const float firstColourPlace = -27;
        if (panel == null)
            return;
        panel.SetActive(false);
        if (panel.Children.FirstOrDefault() is { } first)
            first.AnchoredPosition = first.AnchoredPosition with { X = firstColourPlace };
    }
}
