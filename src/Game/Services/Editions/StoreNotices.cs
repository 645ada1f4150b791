using System.Xml.Linq;

namespace Pelloria.Game;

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
