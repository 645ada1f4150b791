namespace Pelloria.Engine;

/// <summary>Knows the text field in which the player types, and hands it what comes from the keyboard.</summary>
internal sealed class TextFocus
{
    /// <summary>None if nobody types. It may not be shown yet.</summary>
    private InputField? focused;

    private InputField? ShownField => focused is { IsActiveAndEnabled: true } ? focused : null;

    /// <param name="next">None, or one that cannot be used, ends the typing.</param>
    internal void Set(InputField? next)
    {
        var chosen = next != null && next.Interactable ? next : null;
        if (ReferenceEquals(chosen, focused))
            return;
        var last = focused;
        focused = chosen;
        // Listeners in game code hear of the end, and a fault there must not keep the next field from its focus.
        if (last != null)
            last.RunGuarded(last.OnFocusLost, nameof(InputField.OnFocusLost));
        chosen?.OnFocusGained();
    }

    /// <returns>Whether somebody was typing.</returns>
    internal bool TryLeave()
    {
        if (ShownField is null)
            return false;
        Set(null);
        return true;
    }

    internal void Type(char letter)
    {
        if (ShownField is { } shown)
            shown.RunGuarded(() => shown.Type(letter), nameof(InputField.Type));
    }

    internal void Edit(EditKey key, bool select)
    {
        if (ShownField is { } shown)
            shown.RunGuarded(() => shown.Edit(key, select), nameof(InputField.Edit));
    }
}
