using System.Text;
using System.Xml;
using System.Xml.Linq;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// Downloads XML documents, such as levels and episodes, from the store of the cloud. Its folders are called buckets.
/// </summary>
internal static class CloudDocuments
{
    /// <summary>The makers try new files in a bucket of their own before players get them.</summary>
    internal static string Bucket(string live, string trial) => CloudBuild.IsTrial ? trial : live;

    /// <summary>Fetches an XML document while the game goes on.</summary>
    /// <param name="folder">A bucket and the folder in it.</param>
    /// <param name="onDone">Gets the document; null if it is missing or damaged.</param>
    /// <param name="root">The name that its root must have. A document with any other counts as damaged.</param>
    internal static void Download(string folder, string file, Action<XDocument?> onDone, string? root = null) =>
        Online.Send(
            "fetch a document",
            services => Fetch(services.ObjectStore, folder, file, root),
            answer =>
            {
                if (answer.Value is null)
                    LogFailure($"{folder}/{file}", answer);
                onDone(answer.Value);
            }
        );

    /// <returns>Null if there is no such file. One that is damaged ends the request with an error.</returns>
    private static async Task<XDocument?> Fetch(IObjectStore store, string folder, string file, string? root)
    {
        if (await store.Read(folder, file).ConfigureAwait(false) is not { } bytes)
            return null;
        using var reader = new StreamReader(new MemoryStream(bytes), Encoding.UTF8);
        var text = await reader.ReadToEndAsync().ConfigureAwait(false);
        try
        {
            return Parse(text, root);
        }
        catch (XmlException e)
        {
            // With the file's name, as the makers need it to find the fault.
            throw new RequestFailedException(Outcome.Refused, $"{folder}/{file}: {e.Message}", e);
        }
    }

    private static XDocument Parse(string text, string? root)
    {
        var document = DocumentStorage.Parse(text.Trim());
        var foundRoot = document.Root!.Name.LocalName;
        if (root is not null && foundRoot != root)
            throw new XmlException($"<{foundRoot}> is no {root}");
        return document;
    }

    private static void LogFailure(string path, Answer<XDocument?> answer)
    {
        // The store has answered, so somebody has forgotten to upload the file.
        if (answer.IsDone)
            Log.Warn($"{path} is missing");
        else
            CloudLog.WriteFailure($"fetch {path}", answer.Outcome);
    }
}
