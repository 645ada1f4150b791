namespace Pelloria.Engine;

/// <summary>
/// The controls of one kind in a <see cref="GuiGroup"/>, kept from pass to pass: the n-th text is the same object as
/// the n-th text of the pass before.
/// </summary>
internal sealed class GuiParts<T>(Func<T> make)
    where T : GuiPart
{
    private readonly List<T> kept = [];

    /// <summary>How many of them this pass has used.</summary>
    private int used;

    internal void Begin() => used = 0;

    /// <summary>The next one, which is made if there are too few.</summary>
    /// <param name="order">Later controls lie over earlier ones, whatever their kind.</param>
    internal T Take(GuiArea area, int order)
    {
        if (used == kept.Count)
            kept.Add(make());
        var part = kept[used++];
        part.Place(area, order);
        return part;
    }

    /// <summary>Hides those that this pass has not used.</summary>
    internal void End()
    {
        for (var i = used; i < kept.Count; i++)
            kept[i].Hide();
    }
}
