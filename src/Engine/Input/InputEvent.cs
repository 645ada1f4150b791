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

/// <summary>What was fed in and waits for its turn. The kind says which of the values below count.</summary>
internal readonly record struct InputEvent(InputKind Kind, int Pointer = InputService.Mouse, Vector2 Position = default)
{
    /// <summary>Notches of the wheel.</summary>
    internal float Notches { get; init; }
    internal char Letter { get; init; }
    internal EditKey Key { get; init; }
    internal bool IsSelecting { get; init; }
}
