using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Remembers what the player has asked friends for or sent to them, and when: a friend gets a life once a day.
/// </summary>
public sealed class FriendRequestLog : Singleton<FriendRequestLog>
{
    public const string FileName = "FacebookData.dat";

    /// <summary>The element of a request in the file.</summary>
    private const string Request = "FBReqData";

    private XDocument? document;

    public XDocument Document =>
        document ??= DocumentStorage.ReadStored(FileName, isEncrypted: false) is { Root: not null } kept
            ? kept
            : new XDocument(new XElement("Resources"));

    /// <param name="kind">Such as <see cref="FriendRequestKind.Life"/>.</param>
    /// <param name="unixTime">When it was sent, in seconds.</param>
    public void InsertRequest(string myId, string friendId, string kind, long unixTime)
    {
        Document.Root!.Add(
            new XElement(
                Request,
                new XAttribute("MeId", myId),
                new XAttribute("FbId", friendId),
                new XAttribute("Data", kind),
                new XAttribute("TimeStamp", unixTime)
            )
        );
        Save();
    }

    /// <summary>When a request was sent, in Unix seconds; 0 if there was none.</summary>
    public double GetRequestTime(string myId, string friendId, string kind)
    {
        var stored = Find(myId, friendId, kind)?.Attribute("TimeStamp")?.Value;
        return double.TryParse(stored, NumberStyles.Float, CultureInfo.InvariantCulture, out var time) ? time : 0;
    }

    public void RemoveRequest(string myId, string friendId, string kind)
    {
        if (Find(myId, friendId, kind) is not { } request)
            return;
        request.Remove();
        Save();
    }

    private XElement? Find(string myId, string friendId, string kind) =>
        Document
            .Descendants(Request)
            .FirstOrDefault(request =>
                request.Attribute("MeId")?.Value == myId
                && request.Attribute("FbId")?.Value == friendId
                && request.Attribute("Data")?.Value == kind
            );

    private void Save() => DocumentStorage.Save(Document, FileName, isEncrypted: false);
}
