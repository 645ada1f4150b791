using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>The level documents that come with the game: content/levels, with a folder each for events and themes.</summary>
public sealed class AssetBundleLoader : Singleton<AssetBundleLoader>
{
    public XDocument? LoadNormalLevel(string name) => Load("levels/" + name);

    public XDocument? LoadEventLevel(string name)
    {
        Log.Info("LoadEventLevel  -" + name);
        return Load("levels/event/" + name);
    }

    public XDocument? LoadThemeLevel(string name)
    {
        Log.Info("LoadThemeLevel  -" + name);
        return Load("levels/theme/" + name);
    }

    private static XDocument? Load(string name)
    {
        // Most levels have one form only, so a missing file is nothing to report.
        var path = name + ".xml";
        if (!Resources.Exists(path) || Resources.Text(path) is not { } text) return null;
        try
        {
            return XMLParser.Parse(text);
        }
        catch (XmlException e)
        {
            Log.Error($"content/{path} cannot be read: {e.Message}");
            return null;
        }
    }
}
