using System.Xml.Linq;
using Pelloria.Engine;

namespace Pelloria.Game;

/// <summary>A notice that is to appear while the game is closed. Only the edition for one store has any.</summary>
public sealed class StoreNotice
{
    public string Title = "",
        Data = "";
}

/// <summary>
/// Writes the notices that appear while the game is closed, in the form that one store's system wants. Only the
/// edition for that store hands them over.
/// </summary>
public sealed class StoreNotices : Singleton<StoreNotices>
{
    private const string Pictures = "ms-appx:///Assets/";

    // ---- This edition hands no notices over, and so has none to take back ----

    public void ClearAllNotifications() { }

    public void RemoveAllScheduledNotifications() { }

    // ---- Writing a notice ----

    /// <param name="intentData">The game gets it back if the player taps the notice.</param>
    /// <param name="imageName">One of the pictures that come with that edition.</param>
    /// <param name="minutesToAdd">From now until it is shown.</param>
    /// <param name="fireTime">When that is.</param>
    public XElement MakeNotification(
        string title,
        string text,
        string intentData,
        string imageName,
        int minutesToAdd,
        out DateTime fireTime
    )
    {
        fireTime = Clock.Local.AddMinutes(minutesToAdd);
        var picture = new XElement(
            "image",
            new XAttribute("placement", "hero"),
            new XAttribute("src", Pictures + imageName)
        );
        var content = new XElement(
            "binding",
            new XAttribute("template", "ToastGeneric"),
            new XElement("text", title),
            new XElement("text", text),
            picture
        );
        return new XElement("toast", new XAttribute("launch", intentData), new XElement("visual", content));
    }
}
