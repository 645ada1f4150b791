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
        foreach (var row in Object.Children)
        {
            if (row.Find(ObjectiveRow.Count) is not { } count)
                continue;
            var text = count.Require<TextView>();
            if (text.Text.ToIntOrDefault(0) > 0)
                text.Enabled = true;
        }
    }

    private void LayOutWide(SceneObject[] rows, HorizontalLayout? line)
    {
        if (line != null)
            line.Enabled = false;
        var places = rows.Length < WidePlaces.Length ? WidePlaces[rows.Length] : [];
        foreach (var (row, place) in rows.Zip(places))
        {
            if (rows.Length > 1 || Object.ActiveInTree)
                LayOutRow(row);
            row.AnchoredPosition = place * WideStep;
        }
    }

    private void LayOutUpright(SceneObject[] rows, HorizontalLayout? line)
    {
        foreach (var row in rows)
            LayOutRow(row);
        if (line == null)
            return;
        var side = rows.Length switch
        {
            2 => 30,
            3 => 15,
            _ => 0,
        };
        line.Padding = line.Padding with { Left = side, Right = side };
        line.Enabled = true;
    }

    /// <summary>Lays out the picture and the number of one goal.</summary>
    public void LayOutRow(SceneObject row)
    {
        var grid = row.Get<GridLayout>();
        if (grid == null)
            return;
        var order = ObjectiveRow.OrderOf(row.Name);
        if (OrientationDetector.IsLandscape)
        {
            // While no level is shown, no routine can run here.
            if (Object.ActiveInTree)
                StartRoutine(RefreshGrid(grid));
        }
        else if (order <= OrderId.GoodBug)
            PlaceIcon(row, 15);
        grid.Limit = GridLimit.Rows;
        grid.Count = 2;
        grid.Padding = grid.Padding with { Top = OrientationDetector.IsLandscape ? 20 : 0 };
        grid.CellSize = IconSize;
        grid.Spacing = grid.Spacing with { Y = Spacing };
        // Done at once, as RefreshGrid has switched the grid off for a moment in a wide window.
        if (grid.Enabled || HasNumber(row))
            grid.Rebuild();
        else if (OrientationDetector.IsLandscape && order <= OrderId.GoodBug)
            PlaceIcon(row, 0);
    }

    /// <summary>Lays the row out anew a moment later. Without a number, the picture stands in the middle.</summary>
    public IEnumerator<Wait> RefreshGrid(GridLayout grid)
    {
        grid.Enabled = false;
        yield return Wait.Seconds(0.1f);
        if (grid == null || !Object.ActiveInTree)
            yield break;
        var row = grid.Object;
        if (HasNumber(row))
            grid.Enabled = true;
        else if (ObjectiveRow.OrderOf(row.Name) <= OrderId.GoodBug)
            PlaceIcon(row, 0);
    }

    private static bool HasNumber(SceneObject row) => row.Find(ObjectiveRow.Count) is { ActiveSelf: true };

    private static void PlaceIcon(SceneObject row, float height)
    {
        if (row.Find(ObjectiveRow.Icon) is { } icon)
            icon.LocalPosition = new Vector3(30, height, 0);
    }

    private void OnOrientationChanged(int orientation) => LayOutRows();
}
