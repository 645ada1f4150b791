namespace Pelloria.Engine;

/// <summary>
/// Gives buttons side by side letters of one size: the smallest that one of them needs. All buttons below this object
/// are looked at. Those belong together that lie in one row and were given the same font size.
/// </summary>
public sealed class EvenLabels : LayoutPart
{
    /// <summary>A label is in a row if it lies no more than these units above or below the row's first one.</summary>
    private const float RowTolerance = 3;

    /// <summary>The labels of all buttons, as <see cref="FindLabels"/> has found them last.</summary>
    private readonly List<(int Row, TextView Label)> labels = [];

    /// <summary>How high the first label of each row lies.</summary>
    private readonly List<float> rowHeights = [];

    protected override void Arrange()
    {
        var measure = Stage.Current.TextMeasure;
        FindLabels();
        foreach (var row in labels.GroupBy(one => (one.Row, one.Label.FontSize)))
        {
            var size = row.Count() > 1 ? row.Min(one => measure.FittedSize(one.Label)) : 0;
            foreach (var (_, label) in row)
                label.MaxFontSize = size;
        }
    }

    protected override void AddToStateHash(ref HashCode state)
    {
        FindLabels();
        foreach (var (row, label) in labels)
        {
            state.Add(row);
            state.Add(label.Text);
            state.Add(label.Object.Rect!.Size);
        }
    }

    private void FindLabels()
    {
        labels.Clear();
        rowHeights.Clear();
        AddLabelsBelow(Object, isInButton: false);
    }

    private void AddLabelsBelow(SceneObject above, bool isInButton)
    {
        foreach (var child in above.Children)
        {
            if (!child.ActiveSelf)
                continue;
            if (isInButton && child.Rect is not null && child.Get<TextView>() is { Text.Length: > 0 } label)
                labels.Add((RowAt(HeightOf(child)), label));
            AddLabelsBelow(child, isInButton || child.Get<Button>() != null);
        }
    }

    private int RowAt(float height)
    {
        for (var row = 0; row < rowHeights.Count; row++)
            if (MathF.Abs(height - rowHeights[row]) <= RowTolerance)
                return row;
        rowHeights.Add(height);
        return rowHeights.Count - 1;
    }

    /// <summary>How high it lies in this object while it rests: a pressed button is lower for a moment.</summary>
    private float HeightOf(SceneObject label)
    {
        var height = 0f;
        for (var on = label; on != Object; on = on.Parent!)
            height += on.LocalPosition.Y;
        return height;
    }
}
