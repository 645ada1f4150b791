using System.Numerics;

namespace Pelloria.Engine;

internal enum InputKind
{
    Press,
    Move,
    Release,
    Cancel,
    Wheel,
    Zoom,
    Back,
    Text,
    Edit,
}

/// <summary>What was fed in and waits for its turn.</summary>
internal readonly record struct InputEvent(InputKind Kind, int Pointer = InputService.Mouse, Vector2 Position = default)
{
    /// <summary>Notches of the wheel, for <see cref="InputKind.Wheel"/> and <see cref="InputKind.Zoom"/>.</summary>
    internal float Notches { get; init; }

    /// <summary>For <see cref="InputKind.Text"/>.</summary>
    internal char Letter { get; init; }

    /// <summary>For <see cref="InputKind.Edit"/>.</summary>
    internal EditKey Key { get; init; }

    /// <summary>For <see cref="InputKind.Edit"/>: the selection grows, as with the shift key.</summary>
    internal bool IsSelecting { get; init; }
}
