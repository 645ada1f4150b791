namespace Pelloria.Engine;

/// <summary>
/// The screen, a window or a sheet: scene objects that are kept from pass to pass. The n-th control of a kind is the
/// same object as the n-th one before, so an unchanged window costs little more than the calls.
/// </summary>
internal sealed class GuiGroup(SceneObject holder)
{
    private readonly List<InnerGroup> innerGroups = [];

    /// <summary>A window or sheet that has been made in this group.</summary>
    private sealed record InnerGroup(int Id, SceneObject Frame, GuiGroup Group)
    {
        /// <summary>This pass has drawn it.</summary>
        internal bool IsDrawn { get; set; }
    }

    /// <summary>The group in which it lies, where controls go again after its end; none for the screen.</summary>
    internal GuiGroup? Outer { get; private init; }

    internal GuiArea Area { get; private set; }

    internal GuiParts<GuiText> Texts { get; } = new(() => new GuiText(holder));

    internal GuiParts<GuiPicture> Pictures { get; } = new(() => new GuiPicture(holder));

    internal GuiParts<GuiButton> Buttons { get; } = new(() => new GuiButton(holder));

    internal GuiParts<GuiClickArea> ClickAreas { get; } = new(() => new GuiClickArea(holder));

    internal GuiParts<GuiField> Fields { get; } = new(() => new GuiField(holder));

    /// <summary>What the controls lie on if it can be moved; none for the screen and for windows.</summary>
    internal GuiSheet? Sheet { get; private init; }

    internal void Begin(GuiArea area)
    {
        Area = area;
        Texts.Begin();
        Pictures.Begin();
        Buttons.Begin();
        ClickAreas.Begin();
        Fields.Begin();
        foreach (var inner in innerGroups)
            inner.IsDrawn = false;
    }

    /// <summary>Hides what was not drawn in this pass.</summary>
    internal void End()
    {
        Texts.End();
        Pictures.End();
        Buttons.End();
        ClickAreas.End();
        Fields.End();
        foreach (var inner in innerGroups)
            if (inner.IsDrawn)
                inner.Group.End();
            else
                inner.Frame.SetActive(false);
    }

    /// <summary>Begins a window or sheet in this group, which ends with it. It is made at its first pass.</summary>
    /// <param name="id">Tells windows apart; of equal ones the n-th is the n-th one of the last pass.</param>
    internal GuiGroup GetInner(int id, int order, GuiArea area, bool scrolls)
    {
        var inner = innerGroups.Find(one => one.Id == id && !one.IsDrawn) ?? MakeInner(id, scrolls);
        inner.IsDrawn = true;
        GuiPart.ApplyArea(inner.Frame, area);
        inner.Frame.Require<SortingGroup>().SortingOrder = order;
        inner.Frame.SetActive(true);
        inner.Group.Begin(area);
        return inner.Group;
    }

    private InnerGroup MakeInner(int id, bool scrolls)
    {
        var frame = new SceneObject(scrolls ? "sheet" : $"window-{id}", holder);
        frame.GetOrAddRect();
        frame.Add<SortingGroup>();
        var sheet = scrolls ? new GuiSheet(frame) : null;
        var group = new GuiGroup(sheet is null ? frame : sheet.Content) { Sheet = sheet, Outer = this };
        var inner = new InnerGroup(id, frame, group);
        innerGroups.Add(inner);
        return inner;
    }
}
