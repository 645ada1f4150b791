using System.Globalization;
using System.Xml.Linq;

namespace Pelloria.Game;

/// <summary>
/// Remembers to which friends the player has sent a life, and when: each gets one a day. Nothing else is recorded.
/// </summary>
public sealed class FriendRequestLog : Singleton<FriendRequestLog>
{
    public const string FileName = "FacebookData.dat";

    /// <summary>The element of a request in the file.</summary>
    private const string Request = "FBReqData";

    /// <summary>Its attributes: the player's account, the friend's, what was sent, and when.</summary>
    private const string Sender = "MeId",
        Receiver = "FbId",
        Kind = "Data",
        Time = "TimeStamp";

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
                new XAttribute(Sender, myId),
                new XAttribute(Receiver, friendId),
                new XAttribute(Kind, kind),
                new XAttribute(Time, unixTime)
            )
        );
        Save();
    }

    /// <summary>When a request was sent, in Unix seconds; 0 if there was none.</summary>
    public double GetRequestTime(string myId, string friendId, string kind)
    {
        var stored = Find(myId, friendId, kind)?.Attribute(Time)?.Value;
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
                request.Attribute(Sender)?.Value == myId
                && request.Attribute(Receiver)?.Value == friendId
                && request.Attribute(Kind)?.Value == kind
            );

    private void Save() => DocumentStorage.Save(Document, FileName, isEncrypted: false);
}
