using System.Globalization;

namespace Pelloria.Desktop;

/// <summary>
/// Reads the values of start options. Throws a <see cref="FormatException"/> that names the option if one cannot be
/// used.
/// </summary>
internal static class OptionValue
{
    /// <summary>The sides of a window, in pixels.</summary>
    private const int MinSide = 64,
        MaxSide = 8192;

    internal static float ParseNumber(string option, string text, float min, float max)
    {
        var isNumber = float.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var value);
        return isNumber && value >= min && value <= max ? value : throw Refuse(option, text);
    }

    internal static int ParseWholeNumber(string option, string text, int min, int max)
    {
        var isNumber = int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var value);
        return isNumber && value >= min && value <= max ? value : throw Refuse(option, text);
    }

    private static FormatException Refuse(string option, string text) => new($"{option} cannot be \"{text}\"");

    /// <summary>Reads "640x1136".</summary>
    internal static (int Width, int Height) ParseSize(string option, string text)
    {
        var sides = text.Split('x');
        if (sides.Length != 2)
            throw new FormatException($"{option} is written like 640x1136");
        return (Side(sides[0]), Side(sides[1]));

        int Side(string side) => ParseWholeNumber(option, side, MinSide, MaxSide);
    }

    /// <summary>Shells put a slash after the name of a folder: it is still the same one.</summary>
    internal static string Folder(string option, string path) =>
        Path.TrimEndingDirectorySeparator(FullPath(option, path));

    internal static string FullPath(string option, string path) =>
        string.IsNullOrWhiteSpace(path)
            ? throw new FormatException($"{option} needs the name of a file or folder")
            : Path.GetFullPath(path);

    /// <summary>
    /// A file that the program will write. This is tried at once: it would be a pity to hear only at the end that
    /// nothing can be written there.
    /// </summary>
    internal static string NewFile(string option, string path)
    {
        var file = FullPath(option, path);
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(file) ?? file);
            var isThere = File.Exists(file);
            File.Open(file, FileMode.OpenOrCreate, FileAccess.Write).Dispose();
            if (!isThere)
                File.Delete(file);
            return file;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            throw new FormatException($"{option} cannot be written: {e.Message}");
        }
    }
}
