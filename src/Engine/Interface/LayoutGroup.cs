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

/// <summary>Children in a row or a column.</summary>
public abstract class LineLayout : LayoutGroup
{
    public float Spacing { get; set; }

    /// <summary>
    /// Give the children the width they ask for, or less where there is no room. Off: they keep their own.
    /// </summary>
    public bool ControlWidth { get; set; }

    public bool ControlHeight { get; set; }

    /// <summary>
    /// Spread the children over all the room there is; where their size is controlled they grow with it.
    /// </summary>
    public bool ExpandWidth { get; set; }

    public bool ExpandHeight { get; set; }

    /// <summary>0 for a row, 1 for a column.</summary>
    protected abstract int Axis { get; }

    public override Vector2 PreferredSize
    {
        get
        {
            var items = FindItems();
            var total = Vector2.Zero;
            foreach (var item in items)
            {
                var size = Wanted(item);
                total[Axis] += size[Axis];
                total[1 - Axis] = Math.Max(total[1 - Axis], size[1 - Axis]);
            }

            total[Axis] += Spacing * Math.Max(items.Count - 1, 0);
            return total + Padding.Total;
        }
    }

    protected override void Arrange()
    {
        var items = FindItems();
        if (items.Count == 0)
            return;
        var (along, across) = (Axis, 1 - Axis);
        var controls = new[] { ControlWidth, ControlHeight };
        var expands = new[] { ExpandWidth, ExpandHeight };
        var room = Object.Rect!.Size - Padding.Total;
        var gaps = Spacing * (items.Count - 1);
        var sizes = items.ConvertAll(Wanted);
        var needed = sizes.Sum(size => size[along]);
        var free = room[along] - gaps - needed;
        // Where there is too little room all shrink by the same factor; what is left over is shared out evenly.
        var squeeze = controls[along] && free < 0 && needed > 0 ? Math.Max(room[along] - gaps, 0) / needed : 1;
        var extra = expands[along] && free > 0 ? free / items.Count : 0;
        var place = new Vector2(Padding.Left, Padding.Top);
        if (extra == 0 && squeeze == 1)
            place[along] += free * AlignShare[along];

        for (var i = 0; i < items.Count; i++)
        {
            var size = sizes[i];
            // The room of this child along the line, of which it need not take all.
            var slot = size[along] * squeeze + extra;
            if (controls[along])
                size[along] = slot;
            if (controls[across])
                size[across] = expands[across] ? room[across] : Math.Min(size[across], room[across]);
            var corner = place;
            corner[along] += (slot - size[along]) * AlignShare[along];
            corner[across] += (room[across] - size[across]) * AlignShare[across];
            Place(items[i], corner, size);
            place[along] += slot + Spacing;
        }
    }

    protected override void Describe(ref HashCode state)
    {
        base.Describe(ref state);
        state.Add(Spacing);
        state.Add((ControlWidth, ControlHeight, ExpandWidth, ExpandHeight));
        if (ControlWidth || ControlHeight)
            foreach (var item in FindItems())
                state.Add(Wanted(item));
    }

    private Vector2 Wanted(SceneObject item)
    {
        var own = item.Rect!.Size;
        if (!ControlWidth && !ControlHeight)
            return own;
        var wanted = LayoutItem.PreferredSize(item);
        return new Vector2(ControlWidth ? wanted.X : own.X, ControlHeight ? wanted.Y : own.Y);
    }
}

public sealed class HorizontalLayout : LineLayout
{
    protected override int Axis => 0;
}

public sealed class VerticalLayout : LineLayout
{
    protected override int Axis => 1;
}
