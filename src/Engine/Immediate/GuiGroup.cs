using System.Numerics;

namespace Pelloria.Engine;

internal enum GuiKind
{
    Text,
    Picture,
    Button,
    Toggle,
    Field,
}

/// <summary>
/// The screen, a window or a sheet: scene objects that are kept from pass to pass. The n-th control of a kind is the
/// same object as the n-th one before, so an unchanged window costs little more than the calls.
/// </summary>
internal sealed class GuiGroup(SceneObject holder)
{
    private const float OffsetTolerance = 0.01f;

    /// <summary>Offsets count to the left and up, places to the right and up.</summary>
    private static readonly Vector2 LeftAndUp = new(-1, 1);

    /// <summary>The controls of each <see cref="GuiKind"/>.</summary>
    private readonly KeptParts[] parts = [.. Enum.GetValues<GuiKind>().Select(_ => new KeptParts())];
    private readonly List<InnerGroup> innerGroups = [];

    /// <summary>The controls of one kind that have been made so far.</summary>
    private sealed class KeptParts : List<GuiPart>
    {
        /// <summary>How many of them this pass has used.</summary>
        internal int Used { get; set; }
    }

    /// <summary>A window or sheet that has been made in this group.</summary>
    private sealed record InnerGroup(int Id, SceneObject Frame, GuiGroup Group)
    {
        /// <summary>This pass has drawn it.</summary>
        internal bool IsDrawn { get; set; }
    }

    /// <summary>The frame in which a sheet scrolls; none for the screen and for windows.</summary>
    private SceneObject? scrollFrame;

    /// <summary>
    /// The offset that the caller got in the last pass. If it comes with another one, it has moved the sheet itself.
    /// </summary>
    private Vector2 lastReturnedOffset;

    /// <summary>Where controls go again after the end of a sheet. Set and read by <see cref="Gui"/>.</summary>
    internal GuiGroup? Outer { get; set; }

    internal GuiArea Area { get; private set; }

    internal Vector2 SheetSize { get; private set; }

    internal Vector2 Offset { get; private set; }

    internal void Begin(GuiArea area)
    {
        Area = area;
        foreach (var kept in parts)
            kept.Used = 0;
        foreach (var inner in innerGroups)
            inner.IsDrawn = false;
    }

    /// <summary>Hides what was not drawn in this pass.</summary>
    internal void End()
    {
        foreach (var kept in parts)
            for (var i = kept.Used; i < kept.Count; i++)
                kept[i].Hide();
        foreach (var inner in innerGroups)
            if (inner.IsDrawn)
                inner.Group.End();
            else
                inner.Frame.SetActive(false);
    }

    internal GuiPart Take(GuiKind kind, GuiArea area, int order)
    {
        var kept = parts[(int)kind];
        if (kept.Used == kept.Count)
            kept.Add(new GuiPart(kind, holder));
        var part = kept[kept.Used++];
        part.Place(area, order);
        return part;
    }

    /// <summary>A window or sheet in this group, made at its first pass.</summary>
    /// <param name="id">Tells windows apart; of equal ones the n-th is the n-th one of the last pass.</param>
    internal GuiGroup Inner(int id, int order, GuiArea area, bool scrolls)
    {
        var inner = innerGroups.Find(one => one.Id == id && !one.IsDrawn) ?? MakeInner(id, scrolls);
        inner.IsDrawn = true;
        GuiPart.Put(inner.Frame, area);
        inner.Frame.Require<SortingGroup>().SortingOrder = order;
        inner.Frame.SetActive(true);
        inner.Group.Begin(area);
        return inner.Group;
    }

    private InnerGroup MakeInner(int id, bool scrolls)
    {
        var frame = new SceneObject(scrolls ? "sheet" : $"window-{id}", holder);
        frame.AddRect();
        frame.Add<SortingGroup>();
        var group = scrolls ? new GuiGroup(MakeSheet(frame)) { scrollFrame = frame } : new GuiGroup(frame);
        var inner = new InnerGroup(id, frame, group);
        innerGroups.Add(inner);
        return inner;
    }

    /// <summary>Moves the sheet where the caller has it; what the player did since the last pass comes back.</summary>
    internal Vector2 Scroll(Vector2 offset, Vector2 size)
    {
        SheetSize = size;
        holder.Rect!.SizeDelta = Vector2.Max(size, new Vector2(Area.Width, Area.Height));
        scrollFrame!.Require<ScrollView>().Horizontal = size.X > Area.Width;
        if (Vector2.Distance(offset, lastReturnedOffset) > OffsetTolerance)
            holder.AnchoredPosition = offset * LeftAndUp;
        Offset = holder.AnchoredPosition * LeftAndUp;
        lastReturnedOffset = Offset;
        return Offset;
    }

    private static SceneObject MakeSheet(SceneObject frame)
    {
        frame.Add<ClipArea>();
        var back = frame.Add<ImageView>();
        back.Color = Color.Clear;
        var sheet = new SceneObject("content", frame);
        GuiPart.Put(sheet, default);
        var scroll = frame.Add<ScrollView>();
        (scroll.Content, scroll.Elastic, scroll.Sensitivity, scroll.BarReach) = (sheet, false, 0.5f, 6);
        return sheet;
    }
}
