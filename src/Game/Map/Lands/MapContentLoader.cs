using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>
/// Loads what the map and its levels are made of: grounds from content/templates/Map, and the documents of levels from
/// content/levels, with a folder each for events and seasons.
/// </summary>
public sealed class MapContentLoader : Singleton<MapContentLoader>
{
    public const string RoadGroundName = "EpisodeScreen-Content-1";

    /// <summary>
    /// The ground of the road, which is large: it is made once, and kept while another ground is shown.
    /// </summary>
    private SceneObject? roadGround;

    /// <summary>
    /// Makes a ground, ready to be placed; null if there is no such template. For the road it is always the same
    /// object.
    /// </summary>
    public SceneObject? LoadGround(string templateName)
    {
        if (templateName == RoadGroundName && roadGround != null)
            return roadGround;
        if (Templates.Load("Map/" + templateName) is not { } template)
            return null;
        var made = template.Spawn();
        made.Name = templateName;
        if (templateName == RoadGroundName)
            roadGround = made;
        return made;
    }

    public XDocument? LoadNormalLevel(string name) => Load("levels/" + name);

    public XDocument? LoadEventLevel(string name)
    {
        Log.Info("Level of an event: " + name);
        return Load("levels/event/" + name);
    }

    public XDocument? LoadSeasonLevel(string name)
    {
        Log.Info("Level of a season: " + name);
        return Load("levels/theme/" + name);
    }

    private static XDocument? Load(string name)
    {
        // No level has every form, so a missing file is nothing to report.
        var path = name + ".xml";
        if (!Resources.Exists(path) || Resources.ReadText(path) is not { } text)
            return null;
        try
        {
            return DocumentStorage.Parse(text);
        }
        catch (XmlException e)
        {
            Log.Error($"content/{path} cannot be read: {e.Message}");
            return null;
        }
    }
}
