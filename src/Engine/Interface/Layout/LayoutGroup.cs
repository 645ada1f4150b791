using System.Numerics;

namespace Pelloria.Engine;

/// <summary>Places the visible children of its object, in their order.</summary>
public abstract class LayoutGroup : LayoutPart
{
    private readonly List<SceneObject> items = [];

    public Padding Padding { get; set; }

    /// <summary>Where the children stand in the room that they do not need.</summary>
    public Alignment Align { get; set; }

    public abstract Vector2 PreferredSize { get; }

    /// <summary>
    /// Share of the free room before the content, from the left and from the top. <see cref="Alignment"/> counts line
    /// by line, with three places in each.
    /// </summary>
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

    protected override void AddToStateHash(ref HashCode state)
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
