using System.Globalization;
using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Nine places in a rectangle. The numbers stand in saved layouts.</summary>
public enum Alignment
{
    UpperLeft = 0,
    UpperCenter = 1,
    UpperRight = 2,
    MiddleLeft = 3,
    MiddleCenter = 4,
    MiddleRight = 5,
    LowerLeft = 6,
    LowerCenter = 7,
    LowerRight = 8,
}

/// <summary>Room at the inner edges of a layout; written "left,top,right,bottom" like margins.</summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    internal Vector2 Total => new(Left + Right, Top + Bottom);

    public static bool TryParse(string text, out Padding padding)
    {
        padding = default;
        var parts = text.Split(',');
        Span<float> edges = stackalloc float[4];
        if (parts.Length is not (1 or 4))
            return false;
        for (var i = 0; i < parts.Length; i++)
            if (!float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out edges[i]))
                return false;
        if (parts.Length == 1)
            edges.Fill(edges[0]);
        padding = new Padding(edges[0], edges[1], edges[2], edges[3]);
        return true;
    }
}

/// <summary>Places the visible children of its object, in their order.</summary>
public abstract class LayoutGroup : LayoutPart
{
    private readonly List<SceneObject> items = [];

    public Padding Padding { get; set; }

    /// <summary>Where the children stand in the room that they do not need.</summary>
    public Alignment Align { get; set; }

    public abstract Vector2 PreferredSize { get; }

    /// <summary>Share of the free room before the content, from the left and from the top.</summary>
    protected Vector2 AlignShare => new((int)Align % 3 * 0.5f, (int)Align / 3 * 0.5f);

    protected List<SceneObject> FindItems()
    {
        items.Clear();
        foreach (var child in Object.Children)
            if (child.ActiveSelf && child.Rect is not null && child.Get<LayoutItem>() is not { Ignore: true })
                items.Add(child);
        return items;
    }

    /// <param name="item">The child to place.</param>
    /// <param name="corner">Upper left corner, counted from that of the group, downward.</param>
    /// <param name="size">Its new size.</param>
    protected static void Place(SceneObject item, Vector2 corner, Vector2 size)
    {
        var rect = item.Rect!;
        rect.AnchorMin = rect.AnchorMax = new Vector2(0, 1);
        rect.SizeDelta = size;
        rect.AnchoredPosition = new Vector2(corner.X + size.X * rect.Pivot.X, -corner.Y - size.Y * (1 - rect.Pivot.Y));
    }

    protected override void Describe(ref HashCode state)
    {
        state.Add(Padding);
        state.Add(Align);
        foreach (var item in FindItems())
        {
            state.Add(item);
            state.Add(item.Rect!.Size);
            state.Add(item.Rect.Pivot);
        }
    }
}
