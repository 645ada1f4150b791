using System.Reflection;

namespace Pelloria.Engine;

/// <summary>What the text of a setting can name.</summary>
public enum NameOf
{
    Nothing,
    Picture,
    Sound,

    /// <summary>A file in content/effects.</summary>
    Effect,

    /// <summary>A file in content/animations.</summary>
    Animation,

    /// <summary>A method on the components of the same object.</summary>
    Method,
}

/// <summary>
/// Tells the check of the templates what a text setting names. Settings whose own names end in "Sprite", "Sprites",
/// "Sound", "Sounds" or "Clip" need no mark.
/// </summary>
[AttributeUsage(AttributeTargets.Property | AttributeTargets.Field)]
public sealed class NamesAttribute(NameOf what) : Attribute
{
    public NameOf What => what;

    internal static NameOf Of(MemberInfo member)
    {
        if (member.GetCustomAttribute<NamesAttribute>() is { } mark)
            return mark.What;
        var name = member.Name;
        if (Ends(name, "Sprite") || Ends(name, "Sprites"))
            return NameOf.Picture;
        return Ends(name, "Sound") || Ends(name, "Sounds") || Ends(name, "Clip") ? NameOf.Sound : NameOf.Nothing;
    }

    private static bool Ends(string name, string with) => name.EndsWith(with, StringComparison.OrdinalIgnoreCase);
}
