using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Lays out the goals at the head of the screen: beside each other in an upright window, two by two in a wide one.
/// </summary>
public partial class ObjectiveRowsLayout : Component
{
    /// <summary>
    /// Places of the goals in a wide window: the first line for no goal, the next for one, and so on.
    /// </summary>
    private static readonly Vector2[][] WidePlaces =
    [
        [],
        [new(60, -30)],
        [new(60, 0), new(60, -75)],
        [new(17, 0), new(88, 0), new(55, -75)],
        [new(17, 0), new(88, 0), new(17, -75), new(88, -75)],
    ];

    /// <summary>Between the picture and its number. They overlap a little.</summary>
    private const float Spacing = -9;

    /// <summary>
    /// Room for the picture of a goal. It is wider than high, or wide pictures would look smaller than the others.
    /// </summary>
    private static readonly Vector2 IconSize = new(60, 50);

    /// <summary>Seconds until the grid of a row in a wide window is switched on again.</summary>
    private const float GridDelay = 0.1f;

    /// <summary>In a wide window, room above the picture.</summary>
    private const float WideTopPadding = 20;

    /// <summary>Where the picture of a met goal stands in its row. In an upright window its tick is below it.</summary>
    private const float IconMiddle = 30,
        UprightIconHeight = 15;

    /// <summary>The template can set this to spread the places of a wide window, to the side and downwards.</summary>
    public Vector2 WideStep = Vector2.One;

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void LayOutRows()
    {
        var line = Object.Get<HorizontalLayout>();
        var rows = Object.Children.Where(row => row.ActiveSelf).ToArray();
        if (OrientationDetector.IsLandscape)
            LayOutWide(rows, line);
        else
            LayOutUpright(rows, line);
        ShowNumbers();
    }

    /// <param name="line">Would place the rows side by side, so it is switched off.</param>
    private void LayOutWide(SceneObject[] rows, HorizontalLayout? line)
    {
        if (line != null)
            line.Enabled = false;
        var places = rows.Length < WidePlaces.Length ? WidePlaces[rows.Length] : [];
        foreach (var (row, place) in rows.Zip(places))
        {
            var isHiddenSingleGoal = rows.Length == 1 && !Object.ActiveInTree;
            if (!isHiddenSingleGoal)
                LayOutRow(row);
            row.AnchoredPosition = place * WideStep;
        }
    }

    /// <param name="line">Places the rows side by side.</param>
    private void LayOutUpright(SceneObject[] rows, HorizontalLayout? line)
    {
        foreach (var row in rows)
            LayOutRow(row);
        if (line == null)
            return;
        // Room at both ends, which brings two or three goals closer together.
        var side = rows.Length switch
        {
            2 => 30,
            3 => 15,
            _ => 0,
        };
        line.Padding = line.Padding with { Left = side, Right = side };
        line.Enabled = true;
    }

    private void ShowNumbers()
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

    // ---- One goal: its picture and its number ----

    private void LayOutRow(SceneObject row)
    {
        var grid = row.Get<GridLayout>();
        if (grid == null)
            return;
        grid.Limit = GridLimit.Rows;
        grid.Count = 2;
        grid.CellSize = IconSize;
        grid.Spacing = grid.Spacing with { Y = Spacing };
        grid.Padding = grid.Padding with { Top = OrientationDetector.IsLandscape ? WideTopPadding : 0 };
        if (OrientationDetector.IsLandscape)
            LayOutWideRow(row, grid);
        else
            LayOutUprightRow(row, grid);
    }

    private static void LayOutUprightRow(SceneObject row, GridLayout grid)
    {
        if (HasPlacedIcon(row))
            PlaceIcon(row, UprightIconHeight);
        if (grid.Enabled || HasNumber(row))
            grid.Rebuild();
    }

    private void LayOutWideRow(SceneObject row, GridLayout grid)
    {
        // While no level is shown, no routine can run here.
        if (Object.ActiveInTree)
        {
            grid.Enabled = false;
            StartRoutine(EnableLater(grid));
        }

        // At once, too, or the row would look wrong until then.
        if (grid.Enabled || HasNumber(row))
            grid.Rebuild();
        else if (HasPlacedIcon(row))
            PlaceIcon(row, height: 0);
    }

    /// <summary>
    /// Lets the grid lay out its row again, a moment later. Without a number, the picture stands in the middle instead.
    /// </summary>
    private IEnumerator<Wait> EnableLater(GridLayout grid)
    {
        yield return Wait.Seconds(GridDelay);
        if (grid == null || !Object.ActiveInTree)
            yield break;
        var row = grid.Object;
        if (HasNumber(row))
            grid.Enabled = true;
        else if (HasPlacedIcon(row))
            PlaceIcon(row, height: 0);
    }

    /// <summary>False once the goal is met: a tick has taken the place of the number.</summary>
    private static bool HasNumber(SceneObject row) => row.Find(ObjectiveRow.Count) is { ActiveSelf: true };

    /// <summary>
    /// True for sweets and the good bug. Once such a goal is met, its picture is placed here and not by the grid.
    /// </summary>
    private static bool HasPlacedIcon(SceneObject row) => ObjectiveRow.OrderOf(row.Name) <= OrderId.GoodBug;

    private static void PlaceIcon(SceneObject row, float height)
    {
        if (row.Find(ObjectiveRow.Icon) is { } icon)
            icon.LocalPosition = new Vector3(IconMiddle, height, 0);
    }

    private void OnOrientationChanged(int orientation) => LayOutRows();
}
