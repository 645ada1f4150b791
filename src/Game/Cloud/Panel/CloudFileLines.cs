using System.Text;
using Pelloria.Engine;
using Pelloria.Platform;

namespace Pelloria.Game;

/// <summary>
/// The part of <see cref="RequestSection"/> that asks for files and ids. Each line shows what the last such request has
/// brought.
/// </summary>
/// <param name="changed">Called when an answer has come.</param>
internal sealed class CloudFileLines(Action changed)
{
    /// <summary>Where mended levels lie in the cloud.</summary>
    private const string LevelStore = "pllevels";

    /// <summary>What the requests have brought; empty before.</summary>
    private string clipList = "",
        levelFiles = "",
        poolId = "";

    internal IEnumerable<DeveloperLine> Lines()
    {
        yield return new DeveloperLine($"The list of clips of other games: {clipList}", "fetch", FetchClipList);
        // Only behind the makers' own server.
        if (Online.Current.Services.Rest is not { } rest)
            yield break;
        yield return new DeveloperLine($"Files of mended levels: {levelFiles}", "list", () => ListLevelFiles(rest));
        yield return new DeveloperLine($"An id from the cloud's pool: {poolId}", "ask", () => AskForPoolId(rest));
    }

    private void FetchClipList()
    {
        HouseVideoCloud.Fetch("spotadlive", "VideoWSA.csv", ShowClipList);

        void ShowClipList(byte[]? content)
        {
            clipList = content is null ? "there is none" : Encoding.UTF8.GetString(content);
            changed();
        }
    }

    private void ListLevelFiles(RestCloud rest) =>
        Online.Send(
            "list files",
            _ => rest.List(LevelStore, LevelFixFile.FolderPrefix),
            answer =>
            {
                levelFiles = string.Join(", ", answer.Value ?? []);
                changed();
            }
        );

    private void AskForPoolId(RestCloud rest) =>
        Online.Send(
            "ask for an id",
            _ => rest.AskForPoolId(CloudBuild.Cloud.IdentityPool),
            answer =>
            {
                poolId = answer.Value ?? answer.Outcome.ToString();
                changed();
            }
        );
}
