using System.Globalization;
using System.Reflection;

namespace Pelloria.Engine;

/// <summary>
/// A method that can be called with one argument or none. Parameters behind the first keep their default values.
/// </summary>
public sealed class CallableMethod
{
    private readonly MethodInvoker invoker;

    /// <summary>Default values of all parameters; null for one that has none.</summary>
    private readonly object?[] defaults;
    private readonly bool isParameterOptional;

    internal CallableMethod(MethodInfo method)
    {
        invoker = MethodInvoker.Create(method);
        var parameters = method.GetParameters();
        Parameter = parameters.Length == 0 ? null : parameters[0].ParameterType;
        isParameterOptional = parameters.Length > 0 && parameters[0].IsOptional;
        defaults = parameters.Select(p => p.HasDefaultValue ? p.DefaultValue : null).ToArray();
    }

    /// <summary>Type of the first parameter; none if there is no parameter.</summary>
    public Type? Parameter { get; }

    internal bool Fits(object? argument)
    {
        if (Parameter is null)
            return argument is null;
        if (argument is null)
            return isParameterOptional || !Parameter.IsValueType;
        return Parameter.IsInstanceOfType(argument) || CanConvert(argument, Parameter);
    }

    public object? Invoke(object on, object? argument)
    {
        if (Parameter is null)
            return invoker.Invoke(on);
        var first = ConvertTo(Parameter, argument ?? defaults[0]);
        if (defaults.Length == 1)
            return invoker.Invoke(on, first);
        var all = (object?[])defaults.Clone();
        all[0] = first;
        return invoker.Invoke(on, all.AsSpan());
    }

    private static object? ConvertTo(Type type, object? argument)
    {
        if (argument is null || type.IsInstanceOfType(argument) || !CanConvert(argument, type))
            return argument;
        return Convert.ChangeType(argument, type, CultureInfo.InvariantCulture);
    }

    /// <summary>
    /// Numbers fit each other: a clip passes 1.0 to a method that takes a whole number. Texts fit, too, as templates
    /// pass all arguments as texts. The call fails if the text cannot be converted.
    /// </summary>
    private static bool CanConvert(object argument, Type type) =>
        argument is IConvertible && type.IsPrimitive && !type.IsEnum;
}
