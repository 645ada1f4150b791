using System.Diagnostics.CodeAnalysis;

namespace Pelloria.Engine;

/// <summary>
/// A method named in a template, to be called when something happens there. Written as "OnClose", "Board.OnStop" or
/// "Board.AddMoves(5)". <see cref="MethodFinder"/> tells whose method is meant.
/// </summary>
/// <param name="On">The name in front: "Board". Empty if there is none.</param>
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

    public override string ToString() =>
        (On.Length > 0 ? On + "." : "") + Method + (Argument is null ? "" : $"({Argument})");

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
    /// The component that has the method; none if nobody has it. Hidden objects count near the element, but not
    /// elsewhere in the scene.
    /// </summary>
    public Component? Find(SceneObject from) => new MethodFinder(On, Method).Find(from);

    /// <returns>None if the method takes none of them.</returns>
    private object? ChooseArgument(Type type, ReadOnlySpan<object> offered)
    {
        foreach (var argument in offered)
            if (MethodLookup.Find(type, Method, argument)?.Parameter is not null)
                return argument;
        return null;
    }
}
