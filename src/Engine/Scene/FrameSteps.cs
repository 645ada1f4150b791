using System.Collections.Concurrent;
using System.Reflection;

namespace Pelloria.Engine;

/// <summary>The steps of a component that wait for a frame.</summary>
[Flags]
internal enum FrameSteps
{
    None = 0,

    /// <summary><see cref="Component.OnStart"/>.</summary>
    Start = 1,

    /// <summary><see cref="Component.OnFrame"/>.</summary>
    Frame = 2,
}

/// <summary>Knows which of these steps a component type has itself, so that the others cost nothing.</summary>
internal static class FrameStepLookup
{
    private const BindingFlags Any = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic;

    private static readonly ConcurrentDictionary<Type, FrameSteps> Known = new();

    internal static FrameSteps Of(Type type) =>
        Known.GetOrAdd(type, static t =>
            (Has(t, "OnStart") ? FrameSteps.Start : FrameSteps.None)
            | (Has(t, nameof(Component.OnFrame)) ? FrameSteps.Frame : FrameSteps.None)
        );

    private static bool Has(Type type, string step) =>
        type.GetMethod(step, Any, Type.EmptyTypes)!.DeclaringType != typeof(Component);
}
