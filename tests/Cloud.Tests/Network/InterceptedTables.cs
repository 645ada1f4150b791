using System.Reflection;
using Pelloria.Platform;

namespace Pelloria.Game.Tests.Cloud;

/// <summary>
/// Sits between the game and the cloud's tables, so that a test can lose, refuse or change what passes. Neither sealed
/// nor internal: the proxy is a class that is made from this one while the tests run.
/// </summary>
public class InterceptedTables : DispatchProxy
{
    private ITables tables = null!;
    private Func<Request, object?> answer = null!;

    /// <param name="answer">Called for every request, also of several threads at once.</param>
    internal static void Begin(Func<Request, object?> answer)
    {
        var made = (InterceptedTables)Create<ITables, InterceptedTables>();
        (made.tables, made.answer) = (Online.Current.Services.Tables, answer);
        Online.Current.Services.Tables = (ITables)(object)made;
    }

    protected override object? Invoke(MethodInfo? method, object?[]? args) =>
        answer(
            new Request(method!.Name, args!, () =>
                method.Invoke(tables, BindingFlags.DoNotWrapExceptions, binder: null, args, culture: null)
            )
        );

    /// <summary>Something that the game asks of the tables.</summary>
    /// <param name="Method">Name of a method of <see cref="ITables"/>.</param>
    /// <param name="PassOn">Lets the tables answer.</param>
    internal sealed record Request(string Method, object?[] Arguments, Func<object?> PassOn)
    {
        internal bool IsWrite =>
            Method is nameof(ITables.Save) or nameof(ITables.ReplaceRows) or nameof(ITables.Update);
    }
}
