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
    private void AskForDocument(string folder, string file, Action<XDocument?> take, string? root = null) =>
        Online.Ask(
            "fetch a document",
            services => FetchDocument(services.ObjectStore, folder, file, root),
            answer =>
            {
                // The gateway may have been removed while the document was on its way.
                if (this == null)
                    return;
                if (answer.Value is null)
                    LogMissing($"{folder}/{file}", answer);
                take(answer.Value);
            }
        );

    /// <returns>Null if there is no such file. One that is damaged ends the request with an error.</returns>
    private static async Task<XDocument?> FetchDocument(IObjectStore store, string folder, string file, string? root)
    {
        if (await store.Read(folder, file).ConfigureAwait(false) is not { } bytes)
            return null;
        using var reader = new StreamReader(new MemoryStream(bytes), Encoding.UTF8);
        var text = await reader.ReadToEndAsync().ConfigureAwait(false);
        try
        {
            return ParseDocument(text, root);
        }
        catch (XmlException e)
        {
            // With the file's name, as the makers need it to find the fault.
            throw new NotDoneException(Outcome.Refused, $"{folder}/{file}: {e.Message}", e);
        }
    }

    private static XDocument ParseDocument(string text, string? root)
    {
        var document = DocumentStorage.Parse(text.Trim());
        var foundRoot = document.Root!.Name.LocalName;
        if (root is not null && foundRoot != root)
            throw new XmlException($"<{foundRoot}> is no {root}");
        return document;
    }

    private static void LogMissing(string path, Answer<XDocument?> answer)
    {
        // The store has answered, so somebody has forgotten to upload the file.
        if (answer.IsDone)
            Log.Warn($"{path} is missing");
        else
            WriteLog(nameof(AskForDocument), $" {path}: {answer.Outcome}");
    }
}
