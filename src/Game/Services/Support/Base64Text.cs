using System.Text;

namespace Pelloria.Game;

/// <summary>Addresses in messages to support are written in this form, which nobody reads in passing.</summary>
public static class Base64Text
{
    public static string Encode(string text) => Convert.ToBase64String(Encoding.UTF8.GetBytes(text));

    /// <summary>A text that cannot have this form, such as a plain address, comes back as it is.</summary>
    public static string Decode(string text)
    {
        try
        {
            return Encoding.UTF8.GetString(Convert.FromBase64String(text));
        }
        catch (FormatException)
        {
            return text;
        }
    }
}
