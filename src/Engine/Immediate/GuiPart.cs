using System.Numerics;

namespace Pelloria.Engine;

/// <summary>The scene object behind an immediate control. It may stand for another control in the next pass.</summary>
internal abstract class GuiPart
{
    /// <summary>How far a text may shrink to fit in its area.</summary>
    private const float MinTextScale = 0.75f;

    private readonly SortingGroup sorting;

    protected GuiPart(string name, SceneObject holder)
    {
        Item = new SceneObject(name, holder);
        Item.GetOrAddRect();
        sorting = Item.Add<SortingGroup>();
    }

    protected SceneObject Item { get; }

    protected GuiArea Area { get; private set; }

    /// <summary>Gives a scene object a place, counted from the upper left corner of what it lies on.</summary>
    internal static void ApplyArea(SceneObject item, GuiArea area)
    {
        var rect = item.GetOrAddRect();
        rect.AnchorMin = rect.AnchorMax = rect.Pivot = new Vector2(0, 1);
        rect.SizeDelta = new Vector2(area.Width, area.Height);
        rect.AnchoredPosition = new Vector2(area.X, -area.Y);
    }

    /// <summary>Shows it for a control of the present pass.</summary>
    /// <param name="order">Later controls lie over earlier ones.</param>
    internal void Place(GuiArea area, int order)
    {
        sorting.SortingOrder = order;
        if (!Item.ActiveSelf)
            Item.SetActive(true);
        if (area == Area)
            return;
        Area = area;
        ApplyArea(Item, area);
        OnMove();
    }

    /// <summary>It has got another place, so it probably stands for another control than in the last pass.</summary>
    protected virtual void OnMove() { }

    /// <summary>The present pass has no control for it.</summary>
    internal virtual void Hide()
    {
        if (Item.ActiveSelf)
            Item.SetActive(false);
    }

    /// <summary>An area that is high enough for several lines gets them.</summary>
    protected void Write(TextView label, string text, Color color, TextAlign align, float size)
    {
        (label.Text, label.Color, label.Align) = (text, color, align);
        (label.FontSize, label.MinFontSize) = (size, size * MinTextScale);
        label.Wrap = Area.Height > size * 3;
    }
}
