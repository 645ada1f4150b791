using System.Numerics;

namespace Pelloria.Game;

/// <summary>How an order is shown in its row on the level's screen: an icon, a number, and at last a tick.</summary>
public sealed partial record Order
{
    // ---- Its icon ----

    /// <summary>
    /// The first <see cref="LevelId"/> of the thing that it asks for, by which <see cref="ThingForm.FindById"/> finds the
    /// thing. A level that has it in a single colour shows that colour.
    /// </summary>
    public int? FormId { get; init; }

    /// <summary>Its icon in a colour, where that is more than the picture of the thing.</summary>
    public string? ColouredIcon { get; init; }

    /// <summary>Another icon for some levels.</summary>
    public Func<LevelContents, string?>? PickIcon { get; init; }

    // ---- Places and sizes, in the units of the screen's template ----

    public Vector2 IconSize { get; init; } = new(65, 65);

    /// <summary>How far its icon hangs below the middle of its row.</summary>
    public float IconDrop { get; init; }

    /// <summary>How far the tick hangs below the icon, once the order is finished.</summary>
    public float TickDrop { get; init; } = 25;

    /// <summary>
    /// The icon stays where it is as the tick comes. Otherwise it slides down to the middle of its row.
    /// </summary>
    public bool KeepsIconPlace { get; init; }
}
