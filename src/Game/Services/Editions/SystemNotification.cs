using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// A notice that a player's system shows while the game is closed, such as "Your lives are full". The edition for one
/// store hands it over in the form that <see cref="ToXml"/> writes.
/// </summary>
/// <param name="Data">The game gets it back if the player taps the notice.</param>
/// <param name="Picture">The name of a file that comes with that edition.</param>
public sealed record SystemNotification(string Title, string Text, string Data, string Picture)
{
    private const string PictureFolder = "ms-appx:///Assets/";

    public XElement ToXml()
    {
        var picture = new XElement(
            "image",
            new XAttribute("placement", "hero"),
            new XAttribute("src", PictureFolder + Picture)
        );
        var content = new XElement(
            "binding",
            new XAttribute("template", "ToastGeneric"),
            new XElement("text", Title),
            new XElement("text", Text),
            picture
        );
        return new XElement("toast", new XAttribute("launch", Data), new XElement("visual", content));
    }
}
