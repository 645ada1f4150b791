using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A notice that appears while the game is closed.</summary>
public sealed class StoreNotice
{
    public string Title = "";

    public string Text = "";

    /// <summary>The game gets it back if the player taps the notice.</summary>
    public string Data = "";

    /// <summary>One of the pictures that come with the edition that shows notices.</summary>
    public string Picture = "";

    /// <summary>When the notice appears.</summary>
    public DateTime Time;
}

/// <summary>
/// Writes notices in the form that one store's system wants. Only the edition for that store hands them over, this one
/// has none.
/// </summary>
public sealed class StoreNotices : Singleton<StoreNotices>
{
    private const string PictureFolder = "ms-appx:///Assets/";

    /// <summary>Does nothing here: no notice is on the player's screen.</summary>
    public void ClearAllNotifications() { }

    /// <summary>Does nothing here: no notice waits for its time.</summary>
    public void RemoveAllScheduledNotifications() { }

    public XElement Write(StoreNotice notice)
    {
        var picture = new XElement(
            "image",
            new XAttribute("placement", "hero"),
            new XAttribute("src", PictureFolder + notice.Picture)
        );
        var content = new XElement(
            "binding",
            new XAttribute("template", "ToastGeneric"),
            new XElement("text", notice.Title),
            new XElement("text", notice.Text),
            picture
        );
        return new XElement("toast", new XAttribute("launch", notice.Data), new XElement("visual", content));
    }
}
