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

    /// <summary>The controls that have been made for each kind, and how many of them this pass has used.</summary>
    private readonly List<GuiPart>[] parts = [.. Enum.GetValues<GuiKind>().Select(_ => new List<GuiPart>())];
    private readonly int[] used = new int[Enum.GetValues<GuiKind>().Length];

    /// <summary>Windows and sheets that have been made in this group, and those that this pass has drawn.</summary>
    private readonly List<(int Id, SceneObject Frame, GuiGroup Group)> innerGroups = [];
    private readonly HashSet<GuiGroup> drawnGroups = [];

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
        Array.Clear(used);
        drawnGroups.Clear();
    }

    /// <summary>Hides what was not drawn in this pass.</summary>
    internal void End()
    {
        for (var kind = 0; kind < parts.Length; kind++)
            for (var i = used[kind]; i < parts[kind].Count; i++)
                parts[kind][i].Hide();
        foreach (var (_, frame, group) in innerGroups)
            if (drawnGroups.Contains(group))
                group.End();
            else
                frame.SetActive(false);
    }

    internal GuiPart Take(GuiKind kind, GuiArea area, int order)
    {
        var list = parts[(int)kind];
        var index = used[(int)kind]++;
        if (index == list.Count)
            list.Add(new GuiPart(kind, holder));
        list[index].Place(area, order);
        return list[index];
    }

    /// <summary>A window or sheet in this group, made at its first pass.</summary>
    /// <param name="id">Tells windows apart; of equal ones the n-th is the n-th one of the last pass.</param>
    internal GuiGroup Inner(int id, int order, GuiArea area, bool scrolls)
    {
        var index = innerGroups.FindIndex(one => one.Id == id && !drawnGroups.Contains(one.Group));
        if (index < 0)
        {
            var made = new SceneObject(scrolls ? "sheet" : $"window-{id}", holder);
            made.AddRect();
            made.Add<SortingGroup>();
            index = innerGroups.Count;
            innerGroups.Add(
                (id, made, new GuiGroup(scrolls ? MakeSheet(made) : made) { scrollFrame = scrolls ? made : null })
            );
        }

        var (_, frame, group) = innerGroups[index];
        drawnGroups.Add(group);
        GuiPart.Put(frame, area);
        frame.Require<SortingGroup>().SortingOrder = order;
        frame.SetActive(true);
        group.Begin(area);
        return group;
    }

    /// <summary>Moves the sheet where the caller has it; what the player did since the last pass comes back.</summary>
    internal Vector2 Scroll(Vector2 offset, Vector2 size)
    {
        SheetSize = size;
        holder.Rect!.SizeDelta = Vector2.Max(size, new Vector2(Area.Width, Area.Height));
        scrollFrame!.Require<ScrollView>().Horizontal = size.X > Area.Width;
        if (Vector2.Distance(offset, lastReturnedOffset) > OffsetTolerance)
            holder.AnchoredPosition = offset * new Vector2(-1, 1);
        Offset = holder.AnchoredPosition * new Vector2(-1, 1);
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
