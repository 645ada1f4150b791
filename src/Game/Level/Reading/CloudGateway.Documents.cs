using System.Text;
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Downloads XML documents, such as levels and episodes, from the store of the cloud. Its folders are called buckets.
/// </summary>
public sealed partial class CloudGateway
{
    /// <summary>The makers try new files in a bucket of their own before players get them.</summary>
    private static string Bucket(string live, string trial) => CloudSession.IsTrialCloud ? trial : live;

    /// <summary>Fetches an XML document while the game goes on.</summary>
    /// <param name="folder">A bucket and the folder in it.</param>
    /// <param name="take">Gets the document; null if it is missing or damaged.</param>
    /// <param name="root">The name that its root must have. A document with any other counts as damaged.</param>
    private void AskForDocument(string folder, string file, Action<XDocument?> take, string? root = null) => Online.Ask("fetch a document", async services =>
    {
        if (await services.ObjectStore.Read(folder, file).ConfigureAwait(false) is not { } bytes) return null;
        using var text = new StreamReader(new MemoryStream(bytes), Encoding.UTF8);
        try
        {
            var document = DocumentStorage.Parse((await text.ReadToEndAsync().ConfigureAwait(false)).Trim());
            return root is null || document.Root!.Name.LocalName == root ? document : throw new XmlException($"<{document.Root.Name.LocalName}> is no {root}");
        }
        catch (XmlException e)
        {
            // With the file's name, as the makers need it to find the fault.
            throw new NotDoneException(Outcome.Refused, $"{folder}/{file}: {e.Message}", e);
        }
    }, answer =>
    {
        if (this == null) return;
        // Somebody has forgotten to upload it.
        if (answer is { IsDone: true, Value: null }) Log.Warn($"{folder}/{file} is missing");
        else if (answer.Value is null) WriteLog(nameof(AskForDocument), $" {folder}/{file}: {answer.Outcome}");
        take(answer.Value);
    });
}
