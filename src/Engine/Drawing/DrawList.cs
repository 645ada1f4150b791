using System.Numerics;

namespace Pelloria.Engine;

/// <summary>One visible thing with everything that the window needs to draw it.</summary>
public struct DrawItem
{
    public Visual Visual { get; internal set; }

    /// <summary>Opacity of the groups above it.</summary>
    public float Alpha { get; internal set; }

    /// <summary>Brightness, lower below a pressed button.</summary>
    public float Shade { get; internal set; }

    /// <summary>The clip area that cuts it, or none.</summary>
    public SceneObject? Clip { get; internal set; }

    public readonly Matrix3x2 World => Visual.Object.WorldMatrix;
}

/// <summary>
/// What is visible, in the order in which it is drawn: group of the layer, sorting order, depth (the nearer later),
/// place in the tree. Reused from frame to frame; allocates only while it grows.
/// </summary>
public sealed class DrawList
{
    // Sums of depths differ in the last digits; board objects are set apart by 0.001 of a board unit.
    private const float DepthSteps = 100_000;

    private DrawItem[] found = new DrawItem[256];
    private DrawItem[] items = new DrawItem[256];
    private Place[] places = new Place[256];
    private Stage stage = null!;

    /// <summary>Small, so that sorting moves little: where in the order something found is drawn.</summary>
    private readonly record struct Place(ulong Key, int Index) : IComparable<Place>
    {
        public int CompareTo(Place other) => Key != other.Key ? Key < other.Key ? -1 : 1 : Index - other.Index;
    }

    public int Count { get; private set; }

    public ReadOnlySpan<DrawItem> Items => items.AsSpan(0, Count);

    public void Collect(Stage stage)
    {
        Count = 0;
        this.stage = stage;
        Walk(stage.Root, 0, 1, 1, null);
        var order = places.AsSpan(0, Count);
        order.Sort();
        for (var i = 0; i < order.Length; i++) items[i] = found[order[i].Index];
    }

    private void Walk(SceneObject from, int sorting, float alpha, float shade, SceneObject? clip)
    {
        // Groups count for the whole object, whatever the order of its components is.
        var components = from.ComponentList;
        foreach (var component in components)
        {
            if (!component.IsActiveAndEnabled) continue;
            if (component is SortingGroup group) sorting = group.SortingOrder;
            else if (component is GroupAlpha shared) alpha *= shared.Alpha;
            else if (component is ClipArea) clip = from;
        }

        if (alpha <= 0) return;
        shade *= from.Shade;
        foreach (var component in components)
            if (component is Visual visual && component.IsActiveAndEnabled && visual.Color.A > 0) Add(visual, sorting, alpha, shade, clip);
        foreach (var child in from.Children.Raw)
            if (child.ActiveInTree) Walk(child, sorting, alpha, shade, clip);
    }

    private void Add(Visual visual, int sorting, float alpha, float shade, SceneObject? clip)
    {
        if (Count == items.Length)
        {
            Array.Resize(ref found, Count * 2);
            Array.Resize(ref places, Count * 2);
            items = new DrawItem[Count * 2];
        }

        places[Count] = new Place(OrderKey(stage, visual.Object, sorting + visual.SortingOrder), Count);
        found[Count] = new DrawItem
        {
            Visual = visual,
            Alpha = alpha,
            Shade = shade,
            Clip = clip,
        };
        Count++;
    }

    /// <summary>Higher is drawn later. Hits follow it too, so that a press meets what the player sees.</summary>
    internal static ulong OrderKey(Stage stage, SceneObject item, int sorting)
    {
        var rank = (ulong)(byte)(stage.LayerRanks[item.Layer & 31] + 128);
        var order = (ulong)(ushort)Math.Clamp(sorting + 32768, 0, 65535);
        var depth = (uint)(int.MaxValue - (int)Math.Clamp(MathF.Round(item.Depth * DepthSteps), -1e9f, 1e9f));
        return (rank << 48) | (order << 32) | depth;
    }
}
