namespace Pelloria.Engine;

/// <summary>
/// Buttons side by side have letters of one size: the smallest that one of them needs. They are found below this
/// object, by their height in it and by the font size that they were given.
/// </summary>
public sealed class EvenLabels : LayoutPart
{
    /// <summary>Labels stand side by side if their heights, in such steps, are the same.</summary>
    private const float SameHeight = 4;

    private readonly List<(int Height, TextView Label)> labels = [];

    protected override void Arrange()
    {
        var measure = Stage.Current.TextMeasure;
        FindLabels();
        foreach (var row in labels.GroupBy(one => (one.Height, one.Label.FontSize)))
        {
            var size = row.Count() > 1 ? row.Min(one => measure.FittedSize(one.Label)) : 0;
            foreach (var (_, label) in row)
                label.LargestSize = size;
        }
    }

    protected override void Describe(ref HashCode state)
    {
        FindLabels();
        foreach (var (height, label) in labels)
        {
            state.Add(height);
            state.Add(label.Text);
            state.Add(label.Object.Rect!.Size);
        }
    }

    private void FindLabels()
    {
        labels.Clear();
        Find(Object, isInButton: false);
    }

    private void Find(SceneObject below, bool isInButton)
    {
        foreach (var child in below.Children)
        {
            if (!child.ActiveSelf)
                continue;
            if (isInButton && child.Rect is not null && child.Get<TextView>() is { Text.Length: > 0 } label)
                labels.Add(((int)MathF.Round(HeightOf(child) / SameHeight), label));
            Find(child, isInButton || child.Get<Button>() != null);
        }
    }

    /// <summary>Where it rests: a pressed button is lower for a moment.</summary>
    private float HeightOf(SceneObject label)
    {
        var height = 0f;
        for (var on = label; on != Object; on = on.Parent!)
            height += on.LocalPosition.Y;
        return height;
    }
}
