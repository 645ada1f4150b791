using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Finds out which version of the level editor is the newest, from a file of the makers' test server.
/// </summary>
internal static class NewestVersion
{
    /// <summary>Where the file lies on the <see cref="TestServer"/>.</summary>
    internal const string ConfigPath = "/and-apk/Vexa/Match3Levels/Config.xml";

    /// <param name="config">The file, with an element such as "&lt;version name='8.5'/&gt;".</param>
    /// <returns>Null if it names no version, or can't be read.</returns>
    internal static decimal? Read(string config)
    {
        try
        {
            var name = XDocument.Parse(config).Descendants("version").FirstOrDefault()?.Attribute("name")?.Value;
            return decimal.TryParse(name, NumberStyles.Number, CultureInfo.InvariantCulture, out var version)
                ? version
                : null;
        }
        catch (XmlException e)
        {
            Log.Warn($"The editor's configuration can't be read: {e.Message}");
            return null;
        }
    }
}
