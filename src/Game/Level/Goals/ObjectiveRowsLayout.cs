using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays out the goals on the level's screen: beside each other in an upright window, below each other or two by two in
/// a wide one.
/// </summary>
public sealed class ObjectiveRowsLayout : Component
{
    /// <summary>The template can set this to spread the places of a wide window, to the side and downwards.</summary>
    public Vector2 WideStep = Vector2.One;

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void LayOutRows()
    {
        var line = Object.Get<HorizontalLayout>();
        var rows = Object.Children.Where(row => row.ActiveSelf).ToArray();
        if (OrientationDetector.IsLandscape)
            LayOutLandscape(rows, line);
        else
            LayOutPortrait(rows, line);
        ShowNumbersOfOpenGoals();
    }

    /// <param name="line">Would place the rows side by side, so it is switched off.</param>
    private void LayOutLandscape(SceneObject[] rows, HorizontalLayout? line)
    {
        if (line != null)
            line.Enabled = false;
        foreach (var (row, place) in rows.Zip(LandscapePlaces(rows.Length)))
        {
            GoalRowLayout.LayOut(row);
            row.AnchoredPosition = place * WideStep;
        }
    }

    /// <summary>Where the goals stand in a wide window. More than four stay where they are.</summary>
    private static Vector2[] LandscapePlaces(int goals) =>
        goals switch
        {
            1 => [new(60, -30)],
            2 => [new(60, 0), new(60, -75)],
            3 => [new(17, 0), new(88, 0), new(55, -75)],
            4 => [new(17, 0), new(88, 0), new(17, -75), new(88, -75)],
            _ => [],
        };

    /// <param name="line">Places the rows side by side.</param>
    private void LayOutPortrait(SceneObject[] rows, HorizontalLayout? line)
    {
        foreach (var row in rows)
            GoalRowLayout.LayOut(row);
        if (line == null)
            return;
        // Room at both ends. It changes something only if the template spreads the goals over the whole line
        // (expandWidth).
        var side = rows.Length switch
        {
            2 => 30,
            3 => 15,
            _ => 0,
        };
        line.Padding = line.Padding with { Left = side, Right = side };
        line.Enabled = true;
    }

    /// <summary>The others have a tick in place of their number.</summary>
    private void ShowNumbersOfOpenGoals()
    {
        foreach (var row in Object.Children)
        {
            if (row.Find(ObjectiveRow.Count) is not { } count)
                continue;
            var text = count.Require<TextView>();
            if (text.Text.ToIntOrDefault(0) > 0)
                text.Enabled = true;
        }
    }

    private void OnOrientationChanged(Orientation orientation) => LayOutRows();
}
