namespace Pelloria.Engine;

/// <summary>The fingers that lie on the screen, and the mouse while its button is down.</summary>
internal sealed class HeldPointers
{
    private readonly List<Touch> held = [];
    private readonly PressEcho echo = new();

    internal IReadOnlyList<Touch> All => held;

    /// <summary>Off: while one pointer is down, further ones are not seen.</summary>
    internal bool MultiTouch { get; set; } = true;

    /// <param name="time">Real time.</param>
    /// <returns>None if the press doesn't count.</returns>
    internal Touch? Press(in InputEvent press, double time)
    {
        var isDown = IndexOf(press.Pointer) >= 0;
        var isOneTooMany = !MultiTouch && held.Count > 0;
        if (isDown || isOneTooMany || echo.IsEcho(press.Pointer, press.Position, time))
            return null;
        echo.RecordPress(press.Pointer, press.Position, time);
        var touch = new Touch(press.Pointer, press.Position, press.Position, press.Position);
        held.Add(touch);
        return touch;
    }

    /// <returns>None if the pointer is not down, or has not moved.</returns>
    internal Touch? Move(in InputEvent move)
    {
        var index = IndexOf(move.Pointer);
        if (index < 0 || held[index].Position == move.Position)
            return null;
        held[index] = held[index] with { Previous = held[index].Position, Position = move.Position };
        return held[index];
    }

    /// <param name="release">It may also be the end of a press that was cut short.</param>
    /// <returns>None if the pointer was not down.</returns>
    internal Touch? Release(in InputEvent release)
    {
        var index = IndexOf(release.Pointer);
        if (index < 0)
            return null;
        var touch = held[index] with
        {
            Previous = held[index].Position,
            Position = release.Position,
            IsInterrupted = release.Kind == InputKind.Cancel,
        };
        held.RemoveAt(index);
        return touch;
    }

    private int IndexOf(int pointer) => held.FindIndex(touch => touch.Pointer == pointer);
}
