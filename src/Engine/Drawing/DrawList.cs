namespace Pelloria.Engine;

/// <summary>
/// What is visible, in the order in which it is drawn: plane, rank of the layer, sorting order, depth (the nearer
/// later), place in the tree. Reused from frame to frame; allocates only while it grows.
/// </summary>
public sealed class DrawList
{
    // Depths are compared in steps: sums of them differ in the last digits. Board objects are set apart by 0.001 of a
    // board unit.
    private const float DepthSteps = 100_000;

    /// <summary>What this frame has found, in the order of the tree, each with its <see cref="OrderKey"/>.</summary>
    private (ulong Key, DrawItem Item)[] found = new (ulong, DrawItem)[256];

    /// <summary>
    /// The order of drawing. It is sorted instead of the large items, and kept from one frame to the next.
    /// </summary>
    private SortEntry[] order = new SortEntry[256];

    /// <summary>What was found, in the order of drawing.</summary>
    private DrawItem[] items = new DrawItem[256];

    /// <summary>How many entries of <see cref="order"/> are from the last frame.</summary>
    private int lastCount;
    private Stage stage = null!;

    /// <param name="Index">The place in <see cref="found"/>; of equal keys the later one is drawn later.</param>
    private readonly record struct SortEntry(ulong Key, int Index) : IComparable<SortEntry>
    {
        public int CompareTo(SortEntry other) =>
            Key == other.Key ? Index.CompareTo(other.Index) : Key.CompareTo(other.Key);
    }

    public int Count { get; private set; }

    public ReadOnlySpan<DrawItem> Items => items.AsSpan(0, Count);

    public void Collect(Stage stage)
    {
        Count = 0;
        this.stage = stage;
        Walk(stage.Root, default, alpha: 1, brightness: 1, clip: null);
        if (!TryKeepOrder())
            Sort();
        lastCount = Count;
        for (var i = 0; i < Count; i++)
            items[i] = found[order[i].Index].Item;
    }

    private void Sort()
    {
        for (var i = 0; i < Count; i++)
            order[i] = new SortEntry(found[i].Key, i);
        order.AsSpan(0, Count).Sort();
    }

    /// <summary>From one frame to the next the order seldom changes: looking is quicker than sorting.</summary>
    private bool TryKeepOrder()
    {
        if (Count != lastCount)
            return false;
        for (var i = 0; i < Count; i++)
        {
            var index = order[i].Index;
            order[i] = new SortEntry(found[index].Key, index);
            if (i > 0 && order[i - 1].CompareTo(order[i]) > 0)
                return false;
        }

        return true;
    }

    private void Walk(SceneObject from, SortingContext sorting, float alpha, float brightness, SceneObject? clip)
    {
        if (from.ChangesDrawingBelow)
        {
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
        }

        if (alpha <= 0)
            return;
        brightness *= from.Brightness;

        // Nearly all objects have one visual at most, and spare the look at their components.
        if (from.FirstVisual is { } first)
            Add(first, sorting, alpha, brightness, clip);
        if (from.HasMoreVisuals)
        {
            foreach (var component in from.ComponentList)
                if (component is Visual visual && !ReferenceEquals(visual, from.FirstVisual))
                    Add(visual, sorting, alpha, brightness, clip);
        }

        foreach (var child in from.Children.Unguarded)
            if (child.ActiveInTree)
                Walk(child, sorting, alpha, brightness, clip);
    }

    private void Add(Visual visual, SortingContext sorting, float alpha, float brightness, SceneObject? clip)
    {
        if (!visual.IsActiveAndEnabled || visual.Color.A <= 0)
            return;
        if (Count == items.Length)
            Grow();

        var key = OrderKey(stage, visual.Object, sorting, visual.SortingOrder);
        var item = new DrawItem
        {
            Visual = visual,
            Alpha = alpha,
            Brightness = brightness,
            Clip = clip,
        };
        found[Count++] = (key, item);
    }

    private void Grow()
    {
        Array.Resize(ref found, Count * 2);
        Array.Resize(ref order, Count * 2);
        Array.Resize(ref items, Count * 2);
    }

    /// <summary>
    /// Higher is drawn later. Hits follow it too, so that a press meets what the player sees. From the highest bits
    /// down: 8 for the plane, 8 for the rank of the layer, 16 for the sorting order, 32 for the depth.
    /// </summary>
    /// <param name="own">The sorting order of the picture within its group.</param>
    internal static ulong OrderKey(Stage stage, SceneObject item, SortingContext sorting, int own)
    {
        // Ranks and orders may be negative: 0 lies in the middle of their bits.
        var rank = (byte)(stage.LayerRanks[item.Layer & 31] + 128);
        var order = (ushort)Math.Clamp(sorting.Order + own + 32768, 0, 65535);
        // The nearer, the smaller is the depth, and the later it is drawn.
        var steps = (int)Math.Clamp(MathF.Round(item.Depth * DepthSteps), -1e9f, 1e9f);
        var nearness = (uint)(int.MaxValue - steps);
        return ((ulong)sorting.Plane << 56) | ((ulong)rank << 48) | ((ulong)order << 32) | nearness;
    }
}
