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
        if (Online.Current.Services.DirectCloud is not { } cloud)
            yield break;
        yield return new DeveloperLine($"Files of mended levels: {levelFiles}", "list", () => ListLevelFiles(cloud));
        yield return new DeveloperLine($"An id from the cloud's pool: {poolId}", "ask", () => AskForPoolId(cloud));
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

    private void ListLevelFiles(DirectCloud cloud) =>
        Online.Send(
            "list files",
            _ => cloud.List(LevelStore, LevelFixFile.FolderPrefix),
            answer =>
            {
                levelFiles = string.Join(", ", answer.Value ?? []);
                changed();
            }
        );

    private void AskForPoolId(DirectCloud cloud) =>
        Online.Send(
            "ask for an id",
            _ => cloud.AskForPoolId(CloudBuild.Cloud.IdentityPool),
            answer =>
            {
                poolId = answer.Value ?? answer.Outcome.ToString();
                changed();
            }
        );
}
