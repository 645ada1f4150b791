using System.Numerics;

namespace Pelloria.Engine;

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
        var room = Object.Rect!.Size - Padding.Total;
        var sizes = items.ConvertAll(Wanted);
        var (factor, extra, before) = DistributeSpace(sizes, room[Axis]);
        var corner = new Vector2(Padding.Left, Padding.Top);
        corner[Axis] += before;
        for (var i = 0; i < items.Count; i++)
        {
            // The room of this child, of which it need not take all.
            var slot = room;
            slot[Axis] = sizes[i][Axis] * factor + extra;
            var size = SizeIn(slot, sizes[i]);
            Place(items[i], corner + (slot - size) * AlignShare, size);
            corner[Axis] += slot[Axis] + Spacing;
        }
    }

    /// <summary>
    /// Where there is too little room, children whose size is controlled shrink by the same factor. Room that is left
    /// over is shared out evenly as extra, or else lies before and behind the line. A line that is too long and can't
    /// shrink hangs out there instead.
    /// </summary>
    private (float Factor, float Extra, float Before) DistributeSpace(List<Vector2> sizes, float room)
    {
        room -= Spacing * (sizes.Count - 1);
        var needed = sizes.Sum(size => size[Axis]);
        var free = room - needed;
        if (free < 0 && needed > 0 && Controls(Axis))
            return (Factor: Math.Max(room, 0) / needed, Extra: 0, Before: 0);
        if (free > 0 && Expands(Axis))
            return (Factor: 1, Extra: free / sizes.Count, Before: 0);
        return (Factor: 1, Extra: 0, Before: free * AlignShare[Axis]);
    }

    private Vector2 SizeIn(Vector2 slot, Vector2 wanted)
    {
        var across = 1 - Axis;
        var size = wanted;
        if (Controls(Axis))
            size[Axis] = slot[Axis];
        if (Controls(across))
            size[across] = Expands(across) ? slot[across] : Math.Min(wanted[across], slot[across]);
        return size;
    }

    private bool Controls(int axis) => axis == 0 ? ControlWidth : ControlHeight;

    private bool Expands(int axis) => axis == 0 ? ExpandWidth : ExpandHeight;

    protected override void AddToStateHash(ref HashCode state)
    {
        base.AddToStateHash(ref state);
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
