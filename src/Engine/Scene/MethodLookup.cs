using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Pelloria.Engine;

/// <summary>
/// Finds methods by name, private ones too, and remembers them. Templates, tweens and delayed calls use it.
/// </summary>
public static class MethodLookup
{
    private const BindingFlags Any =
        BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<(Type Type, string Name), Target[]> Known = new();

    /// <summary>The method that fits a call with this argument; a method without parameters ignores it.</summary>
    public static Target? Find(Type type, string name, object? argument)
    {
        var targets = Known.GetOrAdd((type, name), static key => Search(key.Type, key.Name));
        Target? fallback = null;
        foreach (var target in targets)
        {
            if (target.Fits(argument))
                return target;
            if (target.Parameter is null)
                fallback = target;
        }

        return fallback;
    }

    public static bool Exists(Type type, string name) =>
        Known.GetOrAdd((type, name), static key => Search(key.Type, key.Name)).Length > 0;

    private static Target[] Search(Type type, string name)
    {
        List<Target> found = [];
        for (var current = type; current is not null && current != typeof(object); current = current.BaseType)
            foreach (var method in current.GetMethods(Any))
                if (
                    method.Name == name
                    && !method.IsGenericMethod
                    && method.GetParameters().All(p => p.IsOptional || p.Position == 0)
                )
                    found.Add(new Target(method));
        return [.. found];
    }

    public sealed class Target
    {
        private readonly MethodInvoker invoker;
        private readonly object?[] defaults;

        internal Target(MethodInfo method)
        {
            invoker = MethodInvoker.Create(method);
            var parameters = method.GetParameters();
            Parameter = parameters.Length == 0 ? null : parameters[0].ParameterType;
            IsOptional = parameters.Length > 0 && parameters[0].IsOptional;
            defaults = parameters.Select(p => p.HasDefaultValue ? p.DefaultValue : null).ToArray();
        }

        public Type? Parameter { get; }

        private bool IsOptional { get; }

        internal bool Fits(object? argument)
        {
            if (argument is null)
                return Parameter is null || IsOptional || !Parameter.IsValueType;
            if (Parameter is null)
                return false;
            return Parameter.IsInstanceOfType(argument)
                || (argument is IConvertible && Parameter.IsPrimitive && !Parameter.IsEnum);
        }

        public object? Invoke(object on, object? argument)
        {
            if (Parameter is null)
                return invoker.Invoke(on);
            var first = argument ?? defaults[0];
            if (first is not null && !Parameter.IsInstanceOfType(first) && Parameter.IsPrimitive)
                first = Convert.ChangeType(first, Parameter, CultureInfo.InvariantCulture);
            if (defaults.Length == 1)
                return invoker.Invoke(on, first);
            var all = (object?[])defaults.Clone();
            all[0] = first;
            return invoker.Invoke(on, all.AsSpan());
        }
    }
}
