using System.Numerics;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>Lays out the rows of the objectives: beside each other in an upright window, two by two in a wide one.</summary>
public partial class ObjectiveRowsLayout : Component
{
    /// <summary>Places in a wide window, by the number of rows.</summary>
    private static readonly Vector2[][] WidePlaces =
    [
        [],
        [new(60, -30)],
        [new(60, 0), new(60, -75)],
        [new(17, 0), new(88, 0), new(55, -75)],
        [new(17, 0), new(88, 0), new(17, -75), new(88, -75)],
    ];

    private const float Spacing = -9;

    /// <summary>Wider than high, so that wide pictures are no smaller than their neighbours. Others go by the height.</summary>
    private static readonly Vector2 IconSize = new(60, 50);

    /// <summary>Stretches the places of a wide window, for rows that are higher than their places are apart.</summary>
    public Vector2 WideStep = Vector2.One;

    protected override void OnEnable() => OrientationDetector.OnOrientationChanged += OnOrientationChanged;

    protected override void OnDisable() => OrientationDetector.OnOrientationChanged -= OnOrientationChanged;

    public void LayOutRows()
    {
        var line = Object.Get<HorizontalLayout>();
        var rows = Object.Children.Where(row => row.ActiveSelf).ToArray();
        if (OrientationDetector.IsLandscape)
        {
            if (line != null) line.Enabled = false;
            var places = rows.Length < WidePlaces.Length ? WidePlaces[rows.Length] : [];
            foreach (var (row, place) in rows.Zip(places))
            {
                if (rows.Length > 1 || Object.ActiveInTree) LayOutRow(row);
                row.AnchoredPosition = place * WideStep;
            }
        }
        else
        {
            foreach (var row in rows) LayOutRow(row);
            if (line != null)
            {
                var side = rows.Length switch { 2 => 30, 3 => 15, _ => 0 };
                line.Padding = line.Padding with { Left = side, Right = side };
                line.Enabled = true;
            }
        }

        foreach (var row in Object.Children)
            if (row.Find(ObjectiveRow.Count) is { } count && count.Require<TextView>() is var text && text.Text.ToIntOrDefault(0) > 0) text.Enabled = true;
    }

    /// <summary>Size and place of a row's icon and number. All goals are equally large.</summary>
    public void LayOutRow(SceneObject row)
    {
        var grid = row.Get<GridLayout>();
        if (grid == null) return;
        var order = ObjectiveRow.OrderOf(row.Name);
        if (OrientationDetector.IsLandscape)
        {
            // The window was turned while no level is shown.
            if (Object.ActiveInTree) StartRoutine(RefreshGrid(grid));
        }
        else if (order <= OrderId.GoodBug) PlaceIcon(row, 15);
        grid.Limit = GridLimit.Rows;
        grid.Count = 2;
        grid.Padding = grid.Padding with { Top = OrientationDetector.IsLandscape ? 20 : 0 };
        grid.CellSize = IconSize;
        grid.Spacing = grid.Spacing with { Y = Spacing };
        // Also in a wide window, where it is off for a moment: the row is right at once.
        if (grid.Enabled || HasNumber(row)) grid.Rebuild();
        else if (OrientationDetector.IsLandscape && order <= OrderId.GoodBug) PlaceIcon(row, 0);
    }

    /// <summary>A row without a number has its icon in the middle.</summary>
    public IEnumerator<Wait> RefreshGrid(GridLayout grid)
    {
        grid.Enabled = false;
        yield return Wait.Seconds(0.1f);
        if (grid == null || !Object.ActiveInTree) yield break;
        var row = grid.Object;
        if (HasNumber(row)) grid.Enabled = true;
        else if (ObjectiveRow.OrderOf(row.Name) <= OrderId.GoodBug) PlaceIcon(row, 0);
    }

    private static bool HasNumber(SceneObject row) => row.Find(ObjectiveRow.Count) is { ActiveSelf: true };

    private static void PlaceIcon(SceneObject row, float height)
    {
        if (row.Find(ObjectiveRow.Icon) is { } icon) icon.LocalPosition = new Vector3(30, height, 0);
    }

    private void OnOrientationChanged(int orientation) => LayOutRows();
}
