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
/// What is visible, in the order in which it is drawn: plane, group of the layer, sorting order, depth (the nearer
/// later), place in the tree. Reused from frame to frame; allocates only while it grows.
/// </summary>
public sealed class DrawList
{
    // Sums of depths differ in the last digits; board objects are set apart by 0.001 of a board unit.
    private const float DepthSteps = 100_000;

    /// <summary>What this frame has found, in the order of the tree, and the keys by which it is sorted.</summary>
    private DrawItem[] found = new DrawItem[256];
    private ulong[] keys = new ulong[256];

    /// <summary>The order of drawing, and the same things in it.</summary>
    private Place[] places = new Place[256];
    private DrawItem[] items = new DrawItem[256];

    /// <summary>How many things the last frame had.</summary>
    private int placed;
    private Stage stage = null!;

    /// <summary>Small, so that sorting moves little: where in the order something found is drawn.</summary>
    private readonly record struct Place(ulong Key, int Index) : IComparable<Place>
    {
        public int CompareTo(Place other) =>
            Key != other.Key
                ? Key < other.Key
                    ? -1
                    : 1
                : Index - other.Index;
    }

    public int Count { get; private set; }

    public ReadOnlySpan<DrawItem> Items => items.AsSpan(0, Count);

    public void Collect(Stage stage)
    {
        Count = 0;
        this.stage = stage;
        Walk(stage.Root, default, alpha: 1, shade: 1, clip: null);
        var order = places.AsSpan(0, Count);
        if (!TryKeepOrder(order))
        {
            for (var i = 0; i < order.Length; i++)
                order[i] = new Place(keys[i], i);
            order.Sort();
        }

        placed = Count;
        for (var i = 0; i < order.Length; i++)
            items[i] = found[order[i].Index];
    }

    /// <summary>From one frame to the next the order seldom changes: looking is quicker than sorting.</summary>
    private bool TryKeepOrder(Span<Place> order)
    {
        if (Count != placed)
            return false;
        for (var i = 0; i < order.Length; i++)
        {
            order[i] = new Place(keys[order[i].Index], order[i].Index);
            if (i > 0 && order[i - 1].CompareTo(order[i]) > 0)
                return false;
        }

        return true;
    }

    private void Walk(SceneObject from, SortingPlace sorting, float alpha, float shade, SceneObject? clip)
    {
        if (from.GroupsDrawing)
            // Groups count for the whole object, whatever the order of its components is.
            foreach (var component in from.ComponentList)
            {
                if (!component.IsActiveAndEnabled)
                    continue;
                if (component is SortingGroup group)
                    sorting = sorting.Within(group);
                else if (component is GroupAlpha shared)
                    alpha *= shared.Alpha;
                else if (component is ClipArea)
                    clip = from;
            }

        if (alpha <= 0)
            return;
        shade *= from.Shade;
        if (from.FirstVisual is { } first)
        {
            Add(first, sorting, alpha, shade, clip);
            if (from.HasMoreVisuals)
                foreach (var component in from.ComponentList)
                    if (component is Visual visual && !ReferenceEquals(visual, first))
                        Add(visual, sorting, alpha, shade, clip);
        }

        foreach (var child in from.Children.Raw)
            if (child.ActiveInTree)
                Walk(child, sorting, alpha, shade, clip);
    }

    private void Add(Visual visual, SortingPlace sorting, float alpha, float shade, SceneObject? clip)
    {
        if (!visual.IsActiveAndEnabled || visual.Color.A <= 0)
            return;
        if (Count == items.Length)
        {
            Array.Resize(ref found, Count * 2);
            Array.Resize(ref keys, Count * 2);
            places = new Place[Count * 2];
            items = new DrawItem[Count * 2];
        }

        keys[Count] = OrderKey(stage, visual.Object, sorting, visual.SortingOrder);
        found[Count] = new DrawItem
        {
            Visual = visual,
            Alpha = alpha,
            Shade = shade,
            Clip = clip,
        };
        Count++;
    }

    /// <summary>
    /// Higher is drawn later. Hits follow it too, so that a press meets what the player sees. From the highest bits
    /// down: 8 for the plane, 8 for the rank of the layer, 16 for the sorting order, 32 for the depth.
    /// </summary>
    /// <param name="own">The sorting order of the picture within its group.</param>
    internal static ulong OrderKey(Stage stage, SceneObject item, SortingPlace sorting, int own)
    {
        var rank = (ulong)(byte)(stage.LayerRanks[item.Layer & 31] + 128);
        var order = (ulong)(ushort)Math.Clamp(sorting.Order + own + 32768, 0, 65535);
        var depth = (uint)(int.MaxValue - (int)Math.Clamp(MathF.Round(item.Depth * DepthSteps), -1e9f, 1e9f));
        return ((ulong)sorting.Plane << 56) | (rank << 48) | (order << 32) | depth;
    }
}

public sealed partial class SceneObject
{
    /// <summary>
    /// Nearly every object shows one thing: the window finds it without a look at the other components.
    /// </summary>
    internal Visual? FirstVisual { get; private set; }

    internal bool HasMoreVisuals { get; private set; }

    /// <summary>Has a component that changes how all below is drawn.</summary>
    internal bool GroupsDrawing { get; private set; }

    private void NoteDrawn(Component component)
    {
        if (component is Visual visual)
        {
            if (FirstVisual is null)
                FirstVisual = visual;
            else
                HasMoreVisuals = true;
        }
        else if (component is SortingGroup or GroupAlpha or ClipArea)
            GroupsDrawing = true;
    }

    private void ForgetDrawn()
    {
        FirstVisual = null;
        HasMoreVisuals = GroupsDrawing = false;
    }
}

/// <summary>What the sorting groups above an object say about it.</summary>
internal readonly record struct SortingPlace(byte Plane, int Order)
{
    /// <summary>A group without a plane of its own stays on that of the group around it.</summary>
    internal SortingPlace Within(SortingGroup group) => new(group.Plane > 0 ? group.Plane : Plane, group.SortingOrder);
}
