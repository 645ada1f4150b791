using System.Diagnostics.CodeAnalysis;

namespace Pelloria.Engine;

/// <summary>
/// A method named in a template, to be called when something happens there. Written as "OnClose", "Board.OnStop" or
/// "Board.AddMoves(5)". Without a name in front the nearest object from the element upward that has the method is
/// meant; the name is that of an object, of a path below an object above, or of a component.
/// </summary>
public sealed record MethodBinding(string On, string Method, string? Argument = null)
{
    public static bool TryParse(string text, [NotNullWhen(true)] out MethodBinding? binding)
    {
        binding = null;
        string? argument = null;
        var open = text.IndexOf('(');
        if (open >= 0)
        {
            if (!text.EndsWith(')'))
                return false;
            argument = text[(open + 1)..^1];
            text = text[..open];
        }

        var dot = text.LastIndexOf('.');
        var method = text[(dot + 1)..].Trim();
        if (method.Length == 0 || !method.All(c => char.IsLetterOrDigit(c) || c == '_'))
            return false;
        binding = new MethodBinding(
            dot < 0 ? "" : text[..dot].Trim(),
            method,
            argument is { Length: > 0 } ? argument : null
        );
        return true;
    }

    private bool HasName => On.Length > 0;

    public override string ToString() => (HasName ? On + "." : "") + Method + (Argument is null ? "" : $"({Argument})");

    /// <summary>
    /// Calls the method. Unless the template names an argument, it gets the first of the offered ones that fits.
    /// </summary>
    public void Call(Component from, params ReadOnlySpan<object> offered)
    {
        if (Find(from.Object) is not { } target)
        {
            Log.ErrorOnce($"{from.Object.Path}: nothing has the method \"{this}\"");
            return;
        }

        target.CallByName(Method, Argument ?? ChooseArgument(target.GetType(), offered));
    }

    internal static void CallAll(List<MethodBinding> bindings, Component from, params ReadOnlySpan<object> offered)
    {
        if (bindings.Count == 0)
            return;
        foreach (var binding in bindings.ToArray())
            binding.Call(from, offered);
    }

    /// <summary>
    /// The component that has the method, hidden ones included; none if nobody has it. It is looked for on the element
    /// itself, then on each object above it, and one with a name at last in the whole scene.
    /// </summary>
    public Component? Find(SceneObject from)
    {
        for (var above = from; above is not null; above = above.Parent)
            if ((HasName ? FindNamed(above) : FindMethodOn(above)) is { } found)
                return found;
        return HasName ? FindAnywhere() : null;
    }

    /// <summary>The name may be that of this object, of one of its components, or of a path below it.</summary>
    private Component? FindNamed(SceneObject on)
    {
        if (on.Name == On && FindMethodOn(on) is { } own)
            return own;
        foreach (var component in on.Components)
            if (IsNamed(component))
                return component;
        return on.Find(On) is { } below ? FindMethodOn(below) : null;
    }

    private Component? FindAnywhere()
    {
        if (Stage.Current.Find(On) is { } item && FindMethodOn(item) is { } found)
            return found;
        return Stage.Current.FindAll<Component>().Find(IsNamed);
    }

    private bool IsNamed(Component component) => component.GetType().Name == On && HasMethod(component);

    private Component? FindMethodOn(SceneObject on)
    {
        foreach (var component in on.Components)
            if (HasMethod(component))
                return component;
        return null;
    }

    private bool HasMethod(Component component)
    {
        var type = component.GetType();
        var isOfEngine = type.Assembly == typeof(Control).Assembly;
        // A method without a name in front is one of the game, and none of a button or list that lies between.
        if (isOfEngine && !HasName)
            return false;
        return MethodLookup.Exists(type, Method);
    }

    private object? ChooseArgument(Type type, ReadOnlySpan<object> offered)
    {
        foreach (var argument in offered)
            if (MethodLookup.Find(type, Method, argument)?.Parameter is not null)
                return argument;
        return null;
    }
}
